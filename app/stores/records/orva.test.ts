import type { GradeOwner } from './gradeRecords';
import { createStores } from '..';
import { createNavigation, put, year } from '../testKit';
import { readGradeSummary } from './gradeSummary';

jest.mock('@/settings', () => {
  const { settings } = jest.requireActual('@/settings');
  return { settings: { ...settings, school: 'orva_school' } };
});

const monthKey = 202604;
const [monthly, final] = [{ key: 1 }, { key: 2 }];
const sheet = (key: string, batchKey: string, gradeSheetType = monthly, of = monthKey) => ({
  key,
  batchKey,
  gradeSheetType,
  monthKey: of,
  termKey: year.key,
});
const children = [
  { key: 'rithy', batch: 'batch_8a', subjects: ['art', 'maths'], absent: 3, grade: 'B' },
  { key: 'rachana', batch: 'batch_5b', subjects: ['khmer', 'science'], absent: 1, grade: 'A' },
] as const;

beforeAll(async () => {
  // The first one that the school returns belongs to neither of the two classes, and is of another kind.
  await put({ 'grade_sheet_movements/0': sheet('0', 'batch_1a', final) });
  for (const { key, batch, subjects, absent, grade } of children) {
    const summary = { totalAbsent: absent, gradingScale: { grade } };
    await put({
      [`academics_major_admission/${key}`]: { key, batchKey: batch, academicYear: year },
      [`grade_sheet_batches/1_${monthKey}_${batch}_${key}`]: summary,
    });
    const courses = `academic_student_transcript/${key}/admission/${key}/courses`;
    for (const subject of subjects) {
      const own = sheet(`${subject}_${batch}`, batch);
      await put({
        [`grade_sheet_movements/${own.key}`]: own,
        [`${courses}/${subject}`]: { key: subject, gradeSheetKey: own.key, gradeSheet: own },
      });
    }
    await put({
      [`${courses}/final`]: { key: 'final', gradeSheet: sheet('final', batch, final) },
      [`${courses}/march`]: { key: 'march', gradeSheet: sheet('march', batch, monthly, 202603) },
    });
  }
});

test.each(children)('a month of $key: all subjects, and the absences and the letter of their own', async (child) => {
  const { key, batch, subjects, absent, grade } = child;
  const program = { key: 'program', admissionKey: key };
  const { parent, student } = createStores();
  await parent.onSelectedChild({ key, program_academic: program }, createNavigation());
  Object.assign(student, { account: { key }, term: year, studentBatch: { key: batch }, programAcademic: program });

  for (const owner of [parent, student]) {
    await owner.fetchGradeSheet();
    const [card, ...others] = (owner as GradeOwner).gradeSheets;
    expect(others).toEqual([]);
    await owner.fetchAllSubjectStudentGrade(card!);
    expect(owner.subjectStudentGrades.map((course) => course.key).sort()).toEqual(subjects);
    expect(await readGradeSummary(card!, owner.gradeKeys)).toMatchObject({
      totalAbsent: absent,
      gradingScale: { grade },
    });
  }
});

test('a result on a sheet of another batch has a card of its own', async () => {
  const courses = 'academic_student_transcript/sokha/admission/sokha/courses';
  await put({ [`${courses}/final`]: { key: 'final', gradeSheet: sheet('0', 'batch_1a', final) } });
  const { student } = createStores();
  const programAcademic = { key: 'program', admissionKey: 'sokha' };
  Object.assign(student, { account: { key: 'sokha' }, term: year, studentBatch: { key: 'batch_8a' }, programAcademic });
  await student.fetchGradeSheet();
  expect(student.gradeSheets.map(({ gradeSheetType }) => gradeSheetType)).toEqual([monthly, final]);
});
