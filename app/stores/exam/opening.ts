import { compareStructural } from 'mobx';
import { orderByAsc, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { ActiveExam, ClassworkAssignment, ExamContent, QuestionCopy, SectionCopy } from '@/foundation/records';
import { schoolworkExamsRef } from '@/foundation/refs/examRefs';
import type { Navigation } from '@/foundation/routes';
import { schoolTime } from '@/foundation/schoolTime';
import { ClassWorkTypeObj } from '@/foundation/tables/classworkTables';
import { type Answer, cloud } from '@/platform/cloud';
import { withPatience } from '@/platform/cloud/patience';
import { fetchForExam } from '@/services/examFormulas';
import { comesFirst } from '@/services/turns';
import { COPIED } from './copy';
import { type Watched, watchUntilKnown } from '../base/reads';
import type { ExamStore } from './ExamStore';

type Copied = ExamContent | SectionCopy | QuestionCopy;

const ofKind = <Kind extends Copied>(list: readonly Copied[], { key }: { readonly key: number }) =>
  list.filter((each): each is Kind => each.schoolwork_exam_type?.key === key);

/** Gives the former list if it has the same entries, so that a new answer draws no other question anew. */
const keep = <Entry extends { readonly key: string }>(former: readonly Entry[], now: readonly Entry[]) =>
  compareStructural(former.map(keyOf), now.map(keyOf)) ? former : now;
const keyOf = ({ key }: { readonly key: string }) => key;

/** Shows the copy if it is complete. The device may know only some of its documents. */
function takeOver(store: ExamStore, answer: Answer<Copied>): ExamContent | null {
  const documents = pushToArray(answer);
  const [content] = ofKind<ExamContent>(documents, COPIED.CONTENT);
  const sections = ofKind<SectionCopy>(documents, COPIED.SECTION);
  const questions = ofKind<QuestionCopy>(documents, COPIED.QUESTION);
  const isWhole = questions.every(({ sectionKey }) => sections.some(({ key }) => key === sectionKey));
  if (!content || !isWhole || (answer.fromCache && !sections.length)) return null;
  const isSameWork =
    store.classwork?.key === content.key && store.questions[0]?.classworkKey === questions[0]?.classworkKey;
  store.classwork = content;
  store.sections = keep(isSameWork ? store.sections : [], orderByAsc(sections, 'page_key'));
  store.questions = keep(isSameWork ? store.questions : [], orderByAsc(questions, 'shuffleArray'));
  store.answered = new Map(questions.map((question) => [question.key, question]));
  return content;
}

const isMarker = (source: ActiveExam | ClassworkAssignment): source is ActiveExam => 'urlExam' in source;

export const opening = {
  /**
   * Watches a student's copy of a work, and calls `done` as soon as it is complete: the student may answer on another
   * device too. The device may know the copy already. The promise fails if the school does not have it whole.
   */
  fetchStudentSchoolwork(
    this: ExamStore,
    studentKey: string,
    classworkKey: string,
    done: (content: ExamContent) => void,
  ): Watched {
    return watchUntilKnown(this.watchers, 'copy', (tellKnown, fail) => {
      let isOpen = false;
      const hear = (answer: Answer<Copied>) => {
        const content = takeOver(this, answer);
        if (content && !isOpen) done(content);
        isOpen ||= !!content;
        if (isOpen) tellKnown();
        else if (!answer.fromCache) fail(new Error('incomplete copy'));
      };
      return cloud.watchQuery(schoolworkExamsRef(classworkKey, studentKey), hear, fail);
    });
  },

  /**
   * Opens a work that was just started, or the exam of a marker, and returns whether that worked. Without a connection
   * it opens as soon as there is one, since the time of the exam is running.
   */
  async fetchDataExamType(
    this: ExamStore,
    studentKey: string,
    source: ActiveExam | ClassworkAssignment,
    navigation: Navigation,
  ): Promise<boolean> {
    this.SchoolExam = isMarker(source) && !!source.examKey;
    if (this.SchoolExam) {
      navigation.navigate('EXAM_SCHOOL');
      return true;
    }
    const classworkKey = (isMarker(source) ? source.classworkKey : source.key) ?? '';
    // The school may have let the student begin the work once more.
    const { outbox } = this.stores;
    void outbox.drop(outbox.at('examHandIn', classworkKey).filter(({ state }) => state === 'sent'));
    // A work that was just started has no marker here yet, and its page may come much later than this.
    const startDate = (isMarker(source) && source.startDate) || schoolTime();
    const opened = this.fetchStudentSchoolwork(studentKey, classworkKey, (data) => {
      const { examType: type = null, duration = null, writeOption } = data;
      this.dataExamAndType = { data, startDate, type, duration, classworkKey };
      void fetchForExam([this.sections, this.questions]);
      const hasFormulas = writeOption?.key === ClassWorkTypeObj.writeOption.key;
      navigation.navigate(hasFormulas ? 'EXAM_HOMEWORK_NEW' : 'EXAM_HOMEWORK');
    });
    const isOpen = comesFirst(opened).then(
      () => true,
      (error) => {
        logFailure('exam', error);
        return false;
      },
    );
    return withPatience(isOpen, () => false);
  },

  /** The work is over, or another one opens. */
  forgetOpening(this: ExamStore) {
    this.watchers.release('copy');
  },
};
