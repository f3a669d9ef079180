import { updateObjArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import { getServerTime } from '@/services/presence';
import type {
  ActiveExam,
  ClassStudent,
  ClassworkAssignment,
  ClassworkGrading,
  ExamQuestion,
  Keyed,
  Maybe,
  StudentClasswork,
} from '@/foundation/records';
import { classStudentsRef, studentClassworkRef } from '@/foundation/refs/classRefs';
import { levelRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { cloud, type DocumentRef, type Query } from '@/platform/cloud';
import { collectionIn, documentIn } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { readDocument, readFirst } from '../base/reads';
import { tryToWrite } from '../base/tryToWrite';
import type { StudentStore } from './StudentStore';
import { assignmentOf } from './submissions';

/** The kind of question whose blanks are answered one by one. */
const SENTENCE = 4;

const copyOf = (studentKey: Maybe<string>, { classKey, key }: ClassworkAssignment) =>
  documentIn(studentClassworkRef(studentKey, classKey), key);

/** The students among whom the teacher grades a work. Classes with a course book are graded by batch. */
async function gradedRowsRef(store: StudentStore, work: ClassworkAssignment): Promise<Query<ClassStudent>> {
  if (!store.selectedClass.key && !store.schedules.length) await store.fetchStudentSchedules(null);
  const schedule = store.selectedClass.key
    ? store.selectedClass
    : store.schedules.find(({ key }) => key === work.classKey);
  return schedule?.schedule_subject?.book
    ? collectionIn(documentIn(levelRef(), schedule.batchKey), 'students')
    : classStudentsRef(work.termKey, schedule?.key);
}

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

  const answered = { selectedAnswer, updatedAt: new Date() };
  const answers = former.answers?.map((answer) => (answer.key === blank?.key ? { ...answer, ...answered } : answer));
  const isSentence = asked.examType?.key === SENTENCE;
  const questions = updateObjArray(asked.questions, { ...former, ...(isSentence ? { answers } : answered) });
  const exams = updateObjArray(content?.exams, { ...asked, questions });
  return { questions, stored: cloud.write({ update: copy, fields: { 'classworkData.exams': exams } }) };
}

export const classworkExams = {
  /**
   * Reads what was handed in for a work, with its grade. For a parent it is the selected child's. Without a submission,
   * `done` gets the teacher's grading instead.
   */
  async fetchStudentExamGrade(
    this: StudentStore,
    work: ClassworkAssignment,
    done: (submission: StudentClasswork | null, grade: number | ClassworkGrading | null) => void,
  ): Promise<void> {
    const studentKey = this.stores.parent.childAccount?.key ?? this.uid;
    const submission = await readDocument(copyOf(studentKey, work));
    if (submission) return done(submission, submission.grade || null);
    const rows = await gradedRowsRef(this, work);
    const row = await readFirst({ ...rows, where: [['student.key', '==', studentKey]] });
    done(null, row?.fields.grading?.find(({ key }) => key === work.key) ?? null);
  },

  /** Watches the marker of the running work, and opens the result when it is gone. */
  fetchStudentExamGradeSnapshot(this: StudentStore, classworkKey: Maybe<string>, navigation: Navigation) {
    this.unsubscribeFetchStudentExamGradeSnapshot = this.watchers.hold('running exam', () =>
      cloud.watch(documentIn(studentProfileRef(), this.uid), ({ fields, fromCache }) => {
        // The device's copy may be from before the start.
        if (fromCache || (fields?.classwork && fields.classwork.classworkKey === classworkKey)) return;
        navigation.replaceFrom(
          ['EXAM_HOMEWORK', 'EXAM_HOMEWORK_NEW', 'EXAM_HOMEWORK_STACK'],
          'EXAM_HOMEWORK_TEST_RESULT',
        );
      }),
    );
  },

  async startExam(this: StudentStore, work: ClassworkAssignment, done: (isStarted: true) => void) {
    const { key, classKey, termKey, classworkData } = work;
    const { timestamp } = await getServerTime(this.uid);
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
      { set: copyOf(this.uid, work), fields: assignmentOf(work), merge: true },
      { update: documentIn(studentProfileRef(), this.uid), fields: { classwork: marker } },
    );
    if (isStarted) done(true);
  },

  updateExam(this: StudentStore, navigation: Navigation) {
    return loading(this, 'process', async () => {
      const profile = documentIn(studentProfileRef(), this.uid);
      const isEnded = await tryToWrite('exam', { update: profile, fields: { classwork: null } });
      if (isEnded) navigation.navigate('EXAM_HOMEWORK_TEST_RESULT');
    });
  },

  fetchSelectedClasswork(this: StudentStore, work: ClassworkAssignment) {
    this.selectedClasswork = work;
  },

  /** Stores the answer to a question, or to one blank of a sentence, in the student's copy of the selected work. */
  async studentSubmitAnswer(
    this: StudentStore,
    studentKey: string,
    section: Keyed,
    question: Keyed,
    selectedAnswer: unknown,
    blank: Maybe<Keyed>,
    done: (
      ...result: [isDone: true, questions: readonly ExamQuestion[] | null] | [isDone: false, error: unknown]
    ) => void,
  ) {
    const work = this.selectedClasswork;
    if (!work) return done(true, null);
    await loading(this, 'process', async () => {
      const answer = { section, question, blank, selectedAnswer };
      const turn = Promise.resolve(turns.get(this)).then(() => writeAnswer(copyOf(studentKey, work), answer));
      turns.set(
        this,
        turn.catch(() => {}),
      );
      const answered = await turn;
      if (!answered) return done(true, null);
      await answered.stored.then(
        () => done(true, answered.questions),
        (error) => done(false, error),
      );
    }).catch((error) => logFailure('answer', error));
  },

  async submitAnswer(
    this: StudentStore,
    work: ClassworkAssignment,
    questions: readonly ExamQuestion[],
    done: (isDone: boolean) => void,
  ) {
    const classworkData = { ...work.classworkData, questions };
    done(await tryToWrite('answers', { update: copyOf(this.uid, work), fields: { classworkData } }));
  },

  /** The exam that the student has started and not finished. */
  async fetchProfileClasswork(this: StudentStore, studentKey?: Maybe<string>): Promise<ActiveExam | null> {
    const { fields } = await cloud.get(documentIn(studentProfileRef(), studentKey ?? this.uid));
    return fields?.classwork ?? null;
  },
};
