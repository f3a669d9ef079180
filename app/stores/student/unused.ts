// No page uses this.
import { orderByAsc, updateObjArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type {
  ActiveExam,
  ClassSchedule,
  ClassworkAssignment,
  CourseLesson,
  ExamQuestion,
  Keyed,
  Maybe,
  StudentClasswork,
} from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { getServerTime } from '@/services/presence';
import { loading, same } from '../base/actions';
import { readDocument, readList } from '../base/reads';
import { tryToWrite } from '../base/tryToWrite';
import { toggleLike } from '../openClass/unused';
import { courseRef } from '../openClass/lessonDetails';
import type { StudentStore } from './StudentStore';
import { copyOf } from './classworkExams';
import { assignmentOf } from './submissions';

interface Answer {
  readonly section: Keyed;
  readonly question: Keyed;
  readonly blank: Maybe<Keyed>;
  readonly selectedAnswer: unknown;
}

/**
 * The last write of each store. All answers of an exam are stored as one list, so each one has to be added after the
 * one before.
 */
const turns = new WeakMap<StudentStore, Promise<unknown>>();

async function writeAnswer(copy: DocumentRef<StudentClasswork>, { section, question, blank, selectedAnswer }: Answer) {
  const content = (await readDocument(copy))?.classworkData;
  const asked = content?.exams?.find(({ key }) => key === section.key);
  const former = asked?.questions?.find(({ key }) => key === question.key);
  if (!asked || !former) return null;

  const answered = { selectedAnswer, updatedAt: schoolTime() };
  const answers = former.answers?.map((answer) => (answer.key === blank?.key ? { ...answer, ...answered } : answer));
  const isSentence = asked.examType?.key === EXAM_OBJ.SENTENCE.key;
  const questions = updateObjArray(asked.questions, { ...former, ...(isSentence ? { answers } : answered) });
  const exams = updateObjArray(content?.exams, { ...asked, questions });
  return { questions, stored: cloud.write({ update: copy, fields: { 'classworkData.exams': exams } }) };
}

export async function fetchLessonSections(student: StudentStore) {
  const lesson = student.selectedTopic?.lesson;
  const isSame = same(() => student.selectedTopic?.key);
  const lessonRef = documentIn(collectionIn(courseRef(student, lesson?.classKey), 'lessons'), lesson?.key);
  const sections = await readList(collectionIn<CourseLesson>(lessonRef, 'sections'));
  if (isSame()) student.sectionLesson = orderByAsc(sections, 'page_key');
}

export function likeTopic(student: StudentStore, materialKey?: string): Promise<void> {
  return toggleLike(student, materialKey, (key, likeData) => {
    student.data = student.data.map((material) => (material.key === key ? { ...material, likeData } : material));
  });
}

export function fetchLecturerClassManager(student: StudentStore, schedule: ClassSchedule, navigation: Navigation) {
  student.selectClass(schedule);
  navigation.navigate('LECTURER_TAB');
}

export function fetchUserStatus() {}

export function getOnlineTime() {}

export async function startExam(student: StudentStore, work: ClassworkAssignment, done: (isStarted: true) => void) {
  const { key, classKey, termKey, classworkData } = work;
  const { timestamp } = await getServerTime(student.uid);
  const marker: ActiveExam = {
    classworkKey: key,
    duration: (classworkData?.duration ?? 0) * 60,
    scheduleKey: classKey,
    startDate: new Date(timestamp),
    termKey,
    urlExam: `app/exam/${termKey}/${classKey}/${key}`,
  };
  const isStarted = await tryToWrite(
    'exam',
    { set: copyOf(student.uid, work), fields: assignmentOf(work), merge: true },
    { update: documentIn(studentProfileRef(), student.uid), fields: { classwork: marker } },
  );
  if (isStarted) done(true);
}

export function updateExam(student: StudentStore, navigation: Navigation) {
  return loading(student, 'process', async () => {
    const profile = documentIn(studentProfileRef(), student.uid);
    const isEnded = await tryToWrite('exam', { update: profile, fields: { classwork: null } });
    if (isEnded) navigation.navigate('EXAM_HOMEWORK_TEST_RESULT');
  });
}

export function fetchSelectedClasswork(student: StudentStore, work: ClassworkAssignment) {
  student.selectedClasswork = work;
}

/** Stores the answer to a question, or to one blank of a sentence, in the student's copy of the selected work. */
export async function studentSubmitAnswer(
  student: StudentStore,
  studentKey: string,
  section: Keyed,
  question: Keyed,
  selectedAnswer: unknown,
  blank: Maybe<Keyed>,
  done: (
    ...result: [isDone: true, questions: readonly ExamQuestion[] | null] | [isDone: false, error: unknown]
  ) => void,
) {
  const work = student.selectedClasswork;
  if (!work) return done(true, null);
  await loading(student, 'process', async () => {
    const answer = { section, question, blank, selectedAnswer };
    const turn = Promise.resolve(turns.get(student)).then(() => writeAnswer(copyOf(studentKey, work), answer));
    turns.set(
      student,
      turn.catch(() => {}),
    );
    const answered = await turn;
    if (!answered) return done(true, null);
    await answered.stored.then(
      () => done(true, answered.questions),
      (error) => done(false, error),
    );
  }).catch((error) => logFailure('answer', error));
}

export async function submitAnswer(
  student: StudentStore,
  work: ClassworkAssignment,
  questions: readonly ExamQuestion[],
  done: (isDone: boolean) => void,
) {
  const classworkData = { ...work.classworkData, questions };
  done(await tryToWrite('answers', { update: copyOf(student.uid, work), fields: { classworkData } }));
}

/** The exam that the student has started and not finished. */
export async function fetchProfileClasswork(
  student: StudentStore,
  studentKey?: Maybe<string>,
): Promise<ActiveExam | null> {
  const { fields } = await cloud.get(documentIn(studentProfileRef(), studentKey ?? student.uid));
  return fields?.classwork ?? null;
}
