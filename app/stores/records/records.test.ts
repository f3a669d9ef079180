import { gradeSheetKind } from '@/foundation/appHelpers';
import { shownAlerts } from '@/platform/alerts/memory';
import { cloud } from '@/platform/cloud/memory';
import { createStores } from '..';
import { openApp, put, until } from '../testKit';

const profile = { key: 's1', program_academic: { key: 'grade_8', admissionKey: 'a1' } };
const openRecords = (of = profile) => {
  const student = openApp(of);
  student.term = { key: 'year' };
  student.studentBatch = { key: 'batch' };
  return student;
};

test('grade sheets: one for each month of the batch, and none of a former one', async () => {
  const sheet = (key: string, monthKey: number, batchKey = 'batch') => ({ key, monthKey, batchKey, termKey: 'year' });
  await put({
    'grade_sheet_movements/1': sheet('1', 202604),
    'grade_sheet_movements/2': sheet('2', 202603),
    'grade_sheet_movements/3': sheet('3', 202604),
    'grade_sheet_movements/4': sheet('4', 202605, 'other'),
  });
  const student = openRecords();
  await student.fetchGradeSheet();
  expect(student.gradeSheets.map(({ key }) => key)).toEqual(['2', '1']);
  student.studentBatch = { key: 'none' };
  await student.fetchGradeSheet();
  expect(student.gradeSheets).toEqual([]);
  expect(student.loadingFetchGradeSheet).toBe(false);
});

test.each([
  { stored: 'whole' },
  { stored: 'without a kind', art: { gradeSheetType: null } },
  {
    stored: 'with names alone',
    art: { gradeSheetType: { enName: 'Monthly Grade' } },
    final: { gradeSheetType: { enName: 'Semester I' } },
  },
  { stored: 'with a text for the month', art: { monthKey: '202604' } },
])('a month with two kinds of sheets, stored $stored: each stands apart everywhere', async ({ art, final }) => {
  const [monthly, semester] = [{ key: 1 }, { key: 2 }];
  const place = { batchKey: 'two_kinds', termKey: 'year', monthKey: 202604 };
  const sheets = [
    { key: 'maths_semester', scheduleKey: 'maths', gradeSheetType: semester, ...place, ...final },
    { key: 'maths_monthly', scheduleKey: 'maths', gradeSheetType: monthly, ...place },
    { key: 'art_monthly', scheduleKey: 'art', gradeSheetType: monthly, ...place, ...art },
  ];
  for (const [page_key, sheet] of sheets.entries()) {
    const { key, scheduleKey } = sheet;
    await put({
      [`academic_year/year/schedules/${scheduleKey}/grade_sheets/${key}`]: sheet,
      [`grade_sheet_movements/${key}`]: sheet,
      [`grade_sheet_movements/${key}/grade_sheet_students/s2_${key}`]: { key, studentKey: 's2' },
      [`academic_student_transcript/s2/admission/a2/courses/${key}`]: { key, page_key, gradeSheet: sheet },
    });
  }
  const program = { key: 'grade_8', admissionKey: 'a2' };
  const child = { key: 's2', program_academic: program };
  const { parent } = createStores();
  parent.selection = { child, program, batchKey: place.batchKey, period: { key: 'year' } };
  const student = openRecords(child);
  student.studentBatch = { key: place.batchKey };

  for (const owner of [student, parent]) {
    await owner.fetchGradeSheet();
    const cards = owner.gradeSheets.map(({ gradeSheetType }) => gradeSheetKind(gradeSheetType).key);
    const found: Record<string, unknown> = {};
    for (const { monthKey, gradeSheetType } of owner.gradeSheets) {
      const kind = gradeSheetKind(gradeSheetType);
      for (const subject of ['maths', 'art']) {
        const show = (result: { key: string } | null) => (found[`${kind.key} ${subject}`] = result?.key);
        await owner.getMonthlyGradeSubject(subject, monthKey, show, kind);
      }
    }
    await owner.fetchGradeTranscript();
    const sections = owner.allGradeByTranscript.map(({ data }) => data.map(({ key }) => key));
    expect({ cards, found, sections }).toEqual({
      cards: [1, 2],
      found: { '1 maths': 'maths_monthly', '1 art': 'art_monthly', '2 maths': 'maths_semester', '2 art': undefined },
      sections: [['art_monthly', 'maths_monthly'], ['maths_semester']],
    });
  }
});

test('a transcript in sections by month, the latest grade of each first', async () => {
  const course = (key: string, page_key: number, monthKey: number) => ({
    key,
    page_key,
    gradeSheet: { key, monthKey },
  });
  const courses = 'academic_student_transcript/s1/admission/a1/courses';
  await put({
    [`${courses}/a`]: course('a', 1, 202604),
    [`${courses}/b`]: course('b', 2, 202604),
    [`${courses}/c`]: course('c', 3, 202603),
  });
  const student = openRecords();
  await student.fetchGradeTranscript();
  expect(student.allGradeByTranscript.map(({ monthKey, data }) => [monthKey, data.map(({ key }) => key)])).toEqual([
    [202603, ['c']],
    [202604, ['b', 'a']],
  ]);
  jest.spyOn(cloud, 'find').mockRejectedValueOnce(new Error('no answer'));
  await expect(student.fetchGradeTranscript()).rejects.toThrow();
  expect(shownAlerts.at(-1)).toMatchObject({ title: 'Error' });
  expect(student.allGradeByTranscript).toHaveLength(2);
});

test("the teacher's comment on one subject, and the grade of a month", async () => {
  const about = (key: string, subject: string) => ({
    key,
    student: { key: 's1' },
    schedule_subject: { subject: { key: subject } },
  });
  await put({
    'grade_sheet_movements/m/grading_criteria_student_comments/1': about('1', 'khmer'),
    'grade_sheet_movements/m/grading_criteria_student_comments/2': about('2', 'math'),
    'academic_year/year/schedules/c/grade_sheets/m': { key: 'm', monthKey: 202604 },
    'grade_sheet_movements/m/grade_sheet_students/s1_m': { key: 's1_m', result: 74 },
  });
  const student = openRecords();
  const heard: unknown[] = [];
  const hear = (answer: { key: string } | null) => heard.push(answer?.key ?? null);
  await student.getStudentGradeComment('m', 'math', 's1', hear);
  await student.getStudentGradeComment('m', 'art', 's1', hear);
  await student.getMonthlyGradeSubject('c', 202604, hear);
  await student.getMonthlyGradeSubject('c', 202605, hear);
  await until(() => heard.length === 4);
  expect(heard.sort()).toEqual(['2', 's1_m', null, null].sort());
});

test('the check-ins of a day in all classes, the latest first; absences of a month', async () => {
  const at = (hour: number, day = 20260105) => ({
    key: `${hour}`,
    checkInDate: new Date(2026, 0, 5, hour),
    attendanceData: { date_key: day },
  });
  const movement = (key: string, name: string, month: number) => ({
    key,
    remark: { name },
    create_date_month_key: month,
  });
  await put({
    'students/s1/schedules/math': { key: 'math' },
    'students/s1/schedules/art': { key: 'art' },
    'students/s1/schedules/math/attendance/7': at(7),
    'students/s1/schedules/math/attendance/8': at(8, 20260104),
    'students/s1/schedules/art/attendance/9': at(9),
    'students/s1/student_attendance_movement/1': movement('1', 'A', 202601),
    'students/s1/student_attendance_movement/2': movement('2', 'L', 202601),
    'students/s1/student_attendance_movement/3': movement('3', 'A', 202602),
    'students/s1/academic_year/year/attendance/1': {
      key: '1',
      checkInDateKey: Number(`${new Date().getFullYear()}0228`),
    },
    'students/s1/academic_year/year/attendance/2': {
      key: '2',
      checkInDateKey: Number(`${new Date().getFullYear()}0301`),
    },
  });
  const student = openRecords();
  await student.fetchListAttendance(null, new Date(2026, 0, 5));
  expect(student.listAttendances.map(({ key }) => key)).toEqual(['9', '7']);
  await student.fetchListAttendacebyCurrentMonth(new Date(2026, 0, 5), 'absent');
  expect(student.listAttendanceByMonth.map(({ key }) => key)).toEqual(['1']);
  await student.fetchListAttendacebyCurrentMonth(new Date(2026, 0, 5), 'late');
  expect(student.listAttendanceByMonth.map(({ key }) => key)).toEqual(['2']);
  await student.fetchAttendanceCount('february');
  expect(student.totalAttendance).toHaveLength(1);
});

test('a pupil’s attendance in one subject, the latest first', async () => {
  const movement = (day: number, subject: string) => ({
    key: `${day}`,
    schedule_subjectKey: subject,
    create_date: new Date(2026, 0, day),
  });
  await put({
    'students/s1/student_attendance_movement/5': movement(5, 'math'),
    'students/s1/student_attendance_movement/7': movement(7, 'math'),
    'students/s1/student_attendance_movement/8': movement(8, 'art'),
  });
  const student = openRecords();
  await student.fetchListAttendanceBySubject(null, { key: 'class', schedule_subject: { key: 'math' } });
  expect(student.listAttendancesBySubject.map(({ key }) => key)).toEqual(['7', '5']);
});

test('without a connection, what was never read here does not look like nothing', async () => {
  const student = openRecords();
  const day = new Date(2026, 0, 5);
  await student.fetchListAttendance({ key: 'nobody' }, day);
  await cloud.setLine(false);
  await expect(student.fetchListAttendance({ key: 'unseen' }, day)).rejects.toThrow('offline');
  await expect(student.fetchListAttendacebyCurrentMonth(day, 'late', { key: 'unseen' })).rejects.toThrow('offline');
  await cloud.setLine(true);
  expect(student.loadingFetchListAttendances).toBe(false);
});
