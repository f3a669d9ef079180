import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import type { ClassworkAssignment, ExamContent, RunningWork, SectionCopy } from '@/foundation/records';
import { CLASSWORK_TYPE, EXAM_OBJ } from '@/foundation/tables/examTables';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { school } from '@/platform/cloud/memory';
import { open } from '../testKit';
import { useStores } from '@/stores';
import { put, read, year } from '@/stores/testKit';
import ExamHomeworkDetailScreen from './ExamHomeworkDetailScreen';
import ExamHomeworkScreen from './ExamHomeworkScreen';

const now = Date.now();
const minutesFromNow = (minutes: number) => new Date(now + minutes * 60_000);

beforeEach(clearAlerts);

describe('a running work', () => {
  const content: ExamContent = { key: 'content', name: 'A test', schoolwork_exam_type: { key: 1 } };
  const sections = [EXAM_OBJ.MCQ, EXAM_OBJ.PICTURE_MATCHING].map(
    (examType, place) =>
      ({ key: `${place}`, examType, question: `Part ${place + 1}` }) as Partial<SectionCopy> as SectionCopy,
  );

  /** Opens a running work for a student. */
  async function run(uid: string, work: Partial<RunningWork>, startDate = new Date()) {
    const marker = { classworkKey: 'test', startDate };
    await put({ [`students/${uid}`]: { key: uid, classwork: marker } });
    const type = CLASSWORK_TYPE.EXAM;
    const dataExamAndType: RunningWork = {
      data: content,
      classworkKey: 'test',
      duration: 45,
      startDate,
      type,
      ...work,
    };
    function Opened() {
      const { exam, student } = useStores();
      useState(() => {
        Object.assign(student, { uid, account: { key: uid, classwork: marker } });
        Object.assign(exam, { dataExamAndType, sections, classwork: content });
      });
      return <ExamHomeworkScreen />;
    }
    return open(Opened);
  }

  test('ends by itself when the time is up', async () => {
    const { exam } = await run('late', {}, minutesFromNow(-45));
    await waitFor(() => expect(shownAlerts).toMatchObject([{ title: 'TIME OUT' }]), { timeout: 4000 });
    await waitFor(async () => expect((await read('students/late'))?.classwork).toBeNull());
    expect(exam.handingIn).toBe('going');
  });

  test('goes on when only the clock of the device says that the time is up', async () => {
    await run('early', { duration: 0.05 });
    await screen.findByRole('timer');
    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
    school.clockOffset = -120_000;
    await waitFor(() => expect(screen.getByRole('timer')).toHaveTextContent(/^0[12]:/), { timeout: 6000 });
    school.clockOffset = 0;
    expect(shownAlerts).toEqual([]);
    expect((await read('students/early'))?.classwork).toBeTruthy();
  });

  test.each([
    ['homework', { type: CLASSWORK_TYPE.HOMEWORK }],
    ['an exam without minutes', { duration: 0 }],
  ])('%s has no clock, and can be handed in from a section that can not be shown', async (_, work) => {
    const { exam } = await run('calm', work);
    expect(screen.queryByRole('timer')).toBeNull();
    await fireEvent.press(screen.getByRole('button', { name: 'Previous' }));
    expect(screen.getByText('1/2 Section')).toBeTruthy();
    await fireEvent.press(screen.getByRole('button', { name: 'Next' }));
    expect(screen.getByText('2/2 Section')).toBeTruthy();
    for (const way of ['Next', 'Submit']) {
      await fireEvent.press(screen.getByRole('button', { name: way }));
      expect(shownAlerts.at(-1)?.title).toBe('Submit?');
      await act(async () => pressAlert('No'));
    }
    expect(exam.handingIn).toBeNull();
  });
});

describe('the page of a work', () => {
  const work = (key: string, more?: Partial<ClassworkAssignment>) =>
    ({
      key,
      classKey: 'maths',
      termKey: year.key,
      isGroup: false,
      page_key: 1,
      classworkData: { key: 'content', examType: { key: 1, name: 'ប្រឡង' }, exams: [] },
      ...more,
    }) as ClassworkAssignment;

  function Signed({ uid, isParent }: { uid: string; isParent?: boolean }) {
    const { student } = useStores();
    useState(() => Object.assign(student, { uid, parentAccount: !!isParent, schedules: [{ key: 'maths' }] }));
    return <ExamHomeworkDetailScreen />;
  }

  test.each([
    ['new', 'ប្រឡង', true, undefined],
    ['due today', 'ប្រឡង', true, { expire_date: new Date(now) }],
    ['late', 'Expired', false, { expire_date: minutesFromNow(-2 * 24 * 60) }],
    ['begun', 'Done', false, undefined],
  ])('a work that is %s offers "%s"', async (key, name, isEnabled, more) => {
    await put({ 'students/1001/student_work/maths/classwork/begun': { key: 'begun' } });
    await open(() => <Signed uid="1001" />, { data: work(key, more) });
    await waitFor(() => expect(screen.getByRole('button', { name, disabled: !isEnabled, busy: false })).toBeTruthy());
  });

  test('a work that runs on another device is opened, not started again', async () => {
    await put({
      'students/1001/student_work/maths/classwork/begun': { key: 'begun' },
      'school_works/begun_1001/schoolwork_exams/content': { key: 'content', schoolwork_exam_type: { key: 1 } },
    });
    const { exam, student } = await open(() => <Signed uid="1001" />, {
      data: work('begun', { expire_date: minutesFromNow(-2 * 24 * 60) }),
    });
    await screen.findByRole('button', { name: 'Done', busy: false });
    const marker = { classworkKey: 'begun', startDate: new Date(), urlExam: 'exam' };
    await act(async () => void (student.account = { key: '1001', classwork: marker }));
    await fireEvent.press(screen.getByRole('button', { name: 'ប្រឡង', disabled: false }));
    await waitFor(() => expect(exam.dataExamAndType).toMatchObject({ startDate: marker.startDate }));
    expect(shownAlerts).toEqual([]);
    await act(async () => void (student.account = { key: '1001', classwork: null }));
    await screen.findByRole('button', { name: 'Done', busy: false, disabled: true });
  });

  test('a parent has nothing to start', async () => {
    await open(() => <Signed uid="1001" isParent />, { data: work('new', { point: 20 }) });
    expect(screen.getByText('20 Points')).toBeTruthy();
    expect(screen.getAllByRole('button')).toHaveLength(1);
  });
});
