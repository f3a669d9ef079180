import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { GradeStore, type NewGradeSheet } from './GradeStore';
import { classPath, list, put, read, schoolClass, until, year } from '../testKit';

const form: NewGradeSheet = {
  lectureId: 'dara',
  termKey: year.key,
  scheduleKey: 'maths',
  monthKey: 202604,
  score: 100,
  gradeSheetType: { key: 1, enName: 'Monthly Grade' },
  batchKey: '8a',
};

test('a lecturer makes one sheet for a month and enters points, which families find as well', async () => {
  clearAlerts();
  await put({
    'institute_training_level_batch/8a/students/row': {
      key: 'row',
      admissionKey: 'a1',
      student: { key: 'rithy', full_name: 'Rithy' },
    },
  });
  const grade = new GradeStore();
  await grade.fetchGradeSheet(year.key, 'maths');
  const done = jest.fn();
  await Promise.all([grade.addGradeSheet(form, done), grade.addGradeSheet(form, done)]);
  expect(done.mock.calls).toEqual([[true]]);
  await until(() => grade.gradeSheets.length === 1);
  await grade.addGradeSheet(form, done);
  expect(shownAlerts.at(-1)?.title).toBe('Create Grade Sheet');
  expect(await list('grade_sheet_movements')).toEqual(await list(`${classPath('maths')}/grade_sheets`));

  const [sheet] = grade.gradeSheets;
  if (!sheet) throw new Error('no sheet');
  grade.onSelectedGradeSheet(sheet);
  await grade.fetchStudentGradeSheet(year.key, 'maths', schoolClass('maths', { batch: { key: '8a' } }));
  const [row] = grade.studentGradeSheets;
  if (!row) throw new Error('no student');
  const enter = (point: number) => {
    grade.onSelectedGradeSet(row);
    return grade.addGradeSheetPoint('dara', point, 'maths', 'subject', '8a', year.key, 'own');
  };
  await enter(101);
  expect(shownAlerts.at(-1)?.title).toBe('Set Score');
  await enter(100);
  const key = `rithy_${sheet.key}`;
  expect(await read(row.gradeSheetRef?.$ref ?? '')).toMatchObject({ key, point: 100, enrollmentKey: 'row' });
  expect(await read(`grade_sheet_movements/${sheet.key}/grade_sheet_students/${key}`)).toMatchObject({
    result: 100,
    docKey: `202604_${key}`,
  });
  expect(grade.selectedStudentProfileGrade).toBeNull();
});
