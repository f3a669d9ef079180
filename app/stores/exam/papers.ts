// No page uses this. Here the app would show the questions of school exams itself, but students take these exams on the
// exam site.
import { pushToArray, pushToObject, shuffleArray } from '@/foundation/commonUtils';
import {
  batchOf,
  type ExamExercise,
  type ExamQuestion,
  type ExamSection,
  type Maybe,
  type StudentProfile,
} from '@/foundation/records';
import {
  examSectionsQuestionsRef,
  examSectionsRef,
  generateExamQuestionStudentRef,
  studentProfileRef,
  subjectExamScheduleRef,
} from '@/foundation/refs/cloudRefs';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { cloud } from '@/platform/cloud';
import { documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { latest, loading } from '../base/actions';
import { tryToWrite } from '../base/tryToWrite';
import type { ExamStore } from './ExamStore';
import { withWindow } from './schoolExams';

const USUAL = 5;
/** All questions are used, since they belong to one picture. */
const whole: readonly (number | undefined)[] = [EXAM_OBJ.PICTURE_DESCRIPTION.key, EXAM_OBJ.PICTURE_MATCHING.key];

/** Makes a paper for the student, unless there is one. */
export async function generateSchoolExam(
  exam: ExamStore,
  examKey: string,
  subjectKey: string,
  student: StudentProfile,
) {
  await loading(exam, 'generating', async () => {
    const paper = generateExamQuestionStudentRef(exam.SchoolExamInfo?.key, student.key, exam.subjectSchedule?.key);
    exam.examRef = paper;
    if ((await cloud.get(paper)).fields) return;
    const exercises = pushToArray(await cloud.find(examSectionsRef(examKey, subjectKey)));
    await generateQuestionsBySectionsBySubject(exam, exercises, student);
  });
}

export async function generateQuestionsBySectionsBySubject(
  exam: ExamStore,
  exercises: readonly ExamExercise[],
  student: StudentProfile,
) {
  const { examRef, examSubjectScore: score, subjectSchedule: schedule } = exam;
  if (!examRef || !score || !schedule) return;
  const drawn = await Promise.all(exercises.map(generateQuestion));
  const exams = exercises.map((entry, index): ExamSection => {
    const { exercise, ...own } = entry;
    return { ...exercise, ...own, questions: drawn[index] ?? [] };
  });
  const { academicYear: _, ...content } = score;
  const program = student.program_academic;
  const fields = {
    subjectExamScheduleKey: schedule.key,
    classworkData: { ...content, exams },
    examKey: exam.SchoolExamInfo?.key ?? null,
    admissionKey: program?.admissionKey ?? null,
    batchKey: batchOf(student, program)?.key ?? null,
    termKey: program?.category?.key ?? null,
    studentKey: student.key,
    classworkKey: score.key,
    key: schedule.key,
    endDateTime: schedule.endDateTime,
    create_date: SERVER_TIME,
    create_by: student.key,
  };
  void tryToWrite('exam paper', { set: examRef, fields });
}

/** Draws the questions of one exercise. */
export async function generateQuestion({ key, examCategoryKey, examSubjectKey, exercise }: ExamExercise) {
  const all = examSectionsQuestionsRef(examCategoryKey, examSubjectKey, key);
  const questions: readonly ExamQuestion[] = shuffleArray(pushToArray(await cloud.find(all)));
  return whole.includes(exercise?.examType?.key) ? questions : questions.slice(0, exercise?.random || USUAL);
}

export async function fetchExamSubjectScore(
  exam: ExamStore,
  examKey: string,
  scheduleKey: string,
  gradeKey: Maybe<string>,
  done: (isThere: boolean) => void,
) {
  const schedule = pushToObject(await cloud.get(documentIn(subjectExamScheduleRef(examKey), scheduleKey)));
  if (schedule) exam.fetchSchoolExamSubjectScore(withWindow(schedule), gradeKey, done);
  else done(false);
}

export async function submitExam(exam: ExamStore, studentKey: string) {
  const profile = documentIn(studentProfileRef(), studentKey);
  await loading(exam, 'process', () => tryToWrite('school exam', { update: profile, fields: { schoolExam: null } }));
}

export function resetSchoolExam(exam: ExamStore) {
  exam.resetStore();
  exam.watchers.releaseAll();
  // Ignores an answer that is still on its way.
  latest(exam, 'exam schedule');
  exam.subjectSchedule = null;
  exam.examSubjectScore = null;
  exam.SchoolExamInfo = null;
  exam.SchoolExamScheduleList = [];
  exam.examRef = null;
}
