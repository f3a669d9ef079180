import { orderByAsc, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type {
  ActiveExam,
  ClassworkAssignment,
  ExamContent,
  QuestionCopy,
  RunningWork,
  SectionCopy,
} from '@/foundation/records';
import { schoolworkExamsRef } from '@/foundation/refs/examRefs';
import type { Navigation } from '@/foundation/routes';
import { ClassWorkTypeObj } from '@/foundation/tables/classworkTables';
import { type Answer, cloud } from '@/platform/cloud';
import { latest } from '../base/actions';
import { COPIED } from './copy';
import { retryWhenOnline } from '../base/reads';
import type { ExamStore } from './ExamStore';

type Copied = ExamContent | SectionCopy | QuestionCopy;

const ofKind = <Kind extends Copied>(list: readonly Copied[], { key }: { readonly key: number }) =>
  list.filter((each): each is Kind => each.schoolwork_exam_type?.key === key);

/** Shows the copy if it is complete. The device may know only some of its documents. */
function takeOver(store: ExamStore, answer: Answer<Copied>): ExamContent | null {
  const documents = pushToArray(answer);
  const [content] = ofKind<ExamContent>(documents, COPIED.CONTENT);
  const sections = ofKind<SectionCopy>(documents, COPIED.SECTION);
  const questions = ofKind<QuestionCopy>(documents, COPIED.QUESTION);
  const isWhole = questions.every(({ sectionKey }) => sections.some(({ key }) => key === sectionKey));
  if (!content || !isWhole || (answer.fromCache && !sections.length)) return null;
  store.classwork = content;
  store.sections = orderByAsc(sections, 'page_key');
  store.questions = orderByAsc(questions, 'shuffleArray');
  return content;
}

const isMarker = (source: ActiveExam | ClassworkAssignment): source is ActiveExam => 'urlExam' in source;

export const opening = {
  /**
   * Reads a student's copy of a work, first from the device, then from the school. `done` is called for each. Fails
   * when the school can't be reached.
   */
  async fetchStudentSchoolwork(
    this: ExamStore,
    studentKey: string,
    classworkKey: string,
    done: (content: ExamContent) => void,
  ): Promise<void> {
    const copy = schoolworkExamsRef(classworkKey, studentKey);
    const isCurrent = latest(this, 'copy');
    const show = (answer: Answer<Copied> | null) => {
      const content = answer && isCurrent() ? takeOver(this, answer) : null;
      if (content) done(content);
      return !!content;
    };
    show(await cloud.find(copy, 'cache').catch(() => null));
    const isWhole = show(await cloud.find(copy, 'server'));
    if (!isWhole && isCurrent()) throw new Error('incomplete copy');
  },

  /**
   * Opens a work that was just started, or the exam of a marker, and returns whether that worked. Without a connection
   * it goes on trying, since the time of the exam is running.
   */
  async fetchDataExamType(
    this: ExamStore,
    studentKey: string,
    source: ActiveExam | ClassworkAssignment,
    navigation: Navigation,
  ): Promise<boolean> {
    const isWanted = latest(this, 'opening');
    this.SchoolExam = isMarker(source) && !!source.examKey;
    if (this.SchoolExam) {
      navigation.navigate('EXAM_SCHOOL');
      return true;
    }
    const classworkKey = (isMarker(source) ? source.classworkKey : source.key) ?? '';
    const begun = isMarker(source) ? { startDate: source.startDate } : {};
    let isOpen = false;

    const open = (data: ExamContent) => {
      const { examType: type = null, duration = null, writeOption } = data;
      const work: RunningWork = { data, ...begun, type, duration, classworkKey };
      this.dataExamAndType = work;
      if (isOpen) return;
      isOpen = true;
      const hasFormulas = writeOption?.key === ClassWorkTypeObj.writeOption.key;
      navigation.navigate(hasFormulas ? 'EXAM_HOMEWORK_NEW' : 'EXAM_HOMEWORK');
    };
    const read = () => this.fetchStudentSchoolwork(studentKey, classworkKey, open);
    await read().catch((error) => {
      logFailure('exam', error);
      void retryWhenOnline(read, isWanted).catch((again) => logFailure('exam', again));
    });
    return isOpen;
  },

  /** Ignores all answers that are still on their way. */
  forgetOpening(this: ExamStore) {
    latest(this, 'opening');
    latest(this, 'copy');
  },
};
