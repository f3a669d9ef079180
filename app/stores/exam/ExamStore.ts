import { makeAutoObservable, observableRef } from 'mobx';
import { orderByAsc } from '@/foundation/commonUtils';
import type {
  ClassworkAssignment,
  ExamCategory,
  ExamContent,
  Maybe,
  QuestionCopy,
  RunningWork,
  SchoolExamPaper,
  SectionCopy,
  SubjectExamWindow,
  SubjectScore,
} from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import type { DocumentRef } from '@/platform/cloud/types';
import { Watchers } from '../base/actions';
import { type HandingIn, stateOfWish, wishesFor } from '../answering/handIn';
import type { Stores } from '../registry';
import type { ChangedAnswer } from '../answering/layAnswer';
import type { Saving } from '../answering/saveSoon';

/** A sheet on the exam's page. */
interface Sheet {
  open(): void;
  close(): void;
}

/** A written answer that is saved soon. */
export interface TypedAnswer extends ChangedAnswer {
  readonly question: QuestionCopy;
  readonly saving: Saving;
}

/** These fields hold functions, which MobX would otherwise take for actions. */
const slots = { resetState: observableRef, setStateModal: observableRef } as const;

/** Exams and homework. The store's actions are in the files beside this one. */
export class ExamStore {
  // The work that runs now: the student's copy of it, and what its page shows
  dataExamAndType: RunningWork | null = null;
  /** In the order in which they are shown. */
  sections: readonly SectionCopy[] = [];
  /** The questions of all sections. Their answers may be older than those in `answered`. */
  questions: readonly QuestionCopy[] = [];
  /** The questions as the school has them now, by their keys. */
  answered: ReadonlyMap<string, QuestionCopy> = new Map();
  selectedSectionIndex = 0;
  /** The answers can be seen, but not changed. */
  examViewOnly = false;
  /** Whether the exam that was opened last is a school exam. */
  SchoolExam: boolean | null = null;

  /** An answer is being saved, or the work is being handed in. */
  process = false;
  /** Photos for an answer are being made smaller. Until then, nothing else on the page can be used. */
  uploadProcess = false;

  // Set by the page of the running work for the views in it
  examNavigation: Pick<Navigation, 'navigate'> | null = null;
  resetState: (() => void) | null = null;
  modalRef: Sheet | null = null;

  // The sheet with answers to choose from
  answersModal: readonly unknown[] = [];
  selectedQuestionModal: QuestionCopy | null = null;
  setStateModal: ((answer: never) => void) | null = null;

  /** Texts that are not saved yet, by the path of the question. */
  typed: ReadonlyMap<string, TypedAnswer> = new Map();

  // The current school exam at the student's campus
  SchoolExamInfo: ExamCategory | null = null;
  /** The subjects in which the student's grade is examined, the next one first. */
  SchoolExamScheduleList: readonly SubjectExamWindow[] = [];
  /** The subject that the student has opened, and its highest score. */
  subjectSchedule: SubjectExamWindow | null = null;
  examSubjectScore: SubjectScore | null = null;

  readonly watchers = new Watchers();

  // No page reads these
  classwork: ExamContent | null = null;
  questionIndex = 0;
  selectedExam: ClassworkAssignment | null = null;
  ModalWebViewRef: Sheet | null = null;
  fileUrl = '';
  /** The student's own exam paper. */
  examRef: DocumentRef<SchoolExamPaper> | null = null;
  generating = false;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { ...slots, stores: false, watchers: false }, { autoBind: true, deep: false });
  }

  /** When the running work was begun, as far as this device knows. */
  get begunAt(): Maybe<Date> {
    const { classwork } = this.stores.student.account;
    return classwork?.classworkKey === this.dataExamAndType?.classworkKey ? classwork?.startDate : null;
  }

  get handingIn(): HandingIn {
    const { classworkKey } = this.dataExamAndType ?? {};
    if (!classworkKey) return null;
    return stateOfWish(wishesFor(this.stores.outbox.at('examHandIn', classworkKey), this.begunAt));
  }

  get selectedSection(): SectionCopy | null {
    return this.sections[this.selectedSectionIndex] ?? null;
  }

  get selectedSectionQuestion(): readonly QuestionCopy[] {
    const key: Maybe<string> = this.selectedSection?.key;
    return orderByAsc(
      this.questions.filter(({ sectionKey }) => sectionKey === key),
      'shuffleArray',
    );
  }

  get isLastSection(): boolean {
    return this.selectedSectionIndex >= this.sections.length - 1;
  }
}
