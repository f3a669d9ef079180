import { storedPicture } from '@/foundation/storedPicture';

export interface SamplePeriod {
  readonly key: string;
  readonly teacherName: string;
  readonly teacherPhotoUrl: string;
  readonly contact: string;
  readonly class: string;
  readonly gradeName: string;
  readonly sessionName: string;
  readonly subjectName: string;
}

const morning = { class: 'Grade 8A', gradeName: 'Grade 8' };
const photoOf = (code: string) => storedPicture(`people/lecturer-${code}.svg`);

/** Examples for a page that has no real data yet. */
export const samplePeriods: readonly SamplePeriod[] = [
  {
    ...morning,
    key: '1',
    sessionName: '1',
    subjectName: 'Mathematics',
    teacherName: 'Oum Veasna',
    teacherPhotoUrl: photoOf('t001'),
    contact: '012 000 201',
  },
  {
    ...morning,
    key: '2',
    sessionName: '2',
    subjectName: 'Khmer',
    teacherName: 'Prak Sophorn',
    teacherPhotoUrl: photoOf('t002'),
    contact: '012 000 202',
  },
  {
    ...morning,
    key: '3',
    sessionName: '3',
    subjectName: 'Science',
    teacherName: 'Lim Dalin',
    teacherPhotoUrl: photoOf('t003'),
    contact: '012 000 203',
  },
  {
    ...morning,
    key: '4',
    sessionName: '4',
    subjectName: 'English',
    teacherName: 'Kim Ratanak',
    teacherPhotoUrl: photoOf('t004'),
    contact: '012 000 204',
  },
];
