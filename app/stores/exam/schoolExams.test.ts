import { SCHOOL } from '@/foundation/schoolFlavours';
import { createStores } from '..';
import { put, until } from '../testKit';

test("the exam of a student's campus lists the subjects that their grade sits, the next one first", async () => {
  const day = new Date(2026, 4, 12);
  const subject = (key: string, fromHours: string) => ({
    key,
    subjectKey: key,
    exam_date: day,
    fromHours,
    toHours: '9:30 PM',
  });
  const score = (key: string, grade: string) => ({ key, subject: { key }, grade: { key: grade } });
  const exam = 'exam_categories/mid/subject_exam_schedule';
  await put({
    'exam_categories/mid': { key: 'mid', exam_status: { key: 2 }, campusDataKey: ['jasmine'] },
    [`${exam}/art`]: subject('art', '08:00 AM'),
    [`${exam}/history`]: subject('history', '1:15 pm'),
    [`${exam}/math`]: subject('math', '8:00 am'),
    [`stores/${SCHOOL.key}/subject_score/art`]: score('art', 'grade_7'),
    [`stores/${SCHOOL.key}/subject_score/history`]: score('history', 'grade_8'),
    [`stores/${SCHOOL.key}/subject_score/math`]: score('math', 'grade_8'),
  });
  const { exam: store } = createStores();
  store.fetchSchoolExamInfo('riverside', 'grade_8');
  store.fetchSchoolExamInfo('jasmine', 'grade_8');
  await until(() => store.SchoolExamScheduleList.length > 0);
  expect(store.SchoolExamInfo?.key).toBe('mid');
  expect(store.SchoolExamScheduleList).toMatchObject([
    { key: 'math', startDateTime: new Date(2026, 4, 12, 8), endDateTime: new Date(2026, 4, 12, 21, 30) },
    { key: 'history', startDateTime: new Date(2026, 4, 12, 13, 15) },
  ]);
});
