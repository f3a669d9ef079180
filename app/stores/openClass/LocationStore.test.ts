import type { SelectedClass } from '@/foundation/records';
import { appCampusRef } from '@/foundation/refs/cloudRefs';
import { LocationStore } from './LocationStore';
import { put } from '../testKit';

const campuses = appCampusRef().collection;
const at = (key: string) => ({ key, name: key });

beforeAll(() =>
  put({
    [`${campuses}/north`]: at('north'),
    [`${campuses}/south`]: at('south'),
    'academics_major_admission/admission_1': { key: 'admission_1', campus: at('south') },
    'academics_major_admission/admission_2': { key: 'admission_2' },
  }),
);

test.each<[string, SelectedClass | undefined, string | undefined]>([
  ['the campus of the class', { campus: at('north'), admissionKey: 'admission_1' }, 'north'],
  ['that of its admission', { admissionKey: 'admission_1' }, 'south'],
  ['none that the school does not have', { campus: at('moon') }, undefined],
  ['none where the admission names none', { admissionKey: 'admission_2' }, undefined],
  ['none without a class', undefined, undefined],
])('opening a class finds %s', async (_what, schedule, found) => {
  const location = new LocationStore();
  await location.fetchCampus('north');
  const opened = location.fetchScheduleCampus(schedule);
  expect(location.campus).toBeNull();
  await opened;
  expect(location.campus?.key).toBe(found);
});

test('the class opened last decides, however long the answers take', async () => {
  const location = new LocationStore();
  // The first one takes longer, since it has to read the admission before the campus.
  await Promise.all([
    location.fetchScheduleCampus({ admissionKey: 'admission_1' }),
    location.fetchScheduleCampus({ campus: at('north') }),
  ]);
  expect(location.campus?.key).toBe('north');
});
