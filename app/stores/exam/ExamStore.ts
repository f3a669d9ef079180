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
import { Watchers } from '../actions';
import type { HandingIn } from '../handIn';
import type { Stores } from '../registry';

/** What the running exam's page opens and closes. */
interface Sheet {
  open(): void;
  close(): void;
}

/** A written answer that waits for the pause after it. */
export interface TypedAnswer {
  readonly question: QuestionCopy;
  readonly text: string;
  readonly pause: ReturnType<typeof setTimeout>;
}

/** Fields that hold functions are values here, not actions. */
const slots = { resetState: observableRef, setStateModal: observableRef } as const;

/** Exams and homework. What the store does stands beside this file, one file for each capability. */
export class ExamStore {
  // The work that runs now: the student's copy of it, and what its page shows
  dataExamAndType: RunningWork | null = null;
  classwork: ExamContent | null = null;
  /** In the order in which they are taken. */
  sections: readonly SectionCopy[] = [];
  /** Of all sections. */
  questions: readonly QuestionCopy[] = [];
  selectedSectionIndex = 0;
  questionIndex = 0;
  selectedExam: ClassworkAssignment | null = null;
  /** Answers are only looked at. */
  examViewOnly = false;
  /** Whether the exam that was opened last is one of the school. */
  SchoolExam: boolean | null = null;

  /** An answer is being saved, or the work handed in. */
  process = false;
  /** Files of an answer are on their way. The page is covered until they are there. */
  uploadProcess = false;
  handingIn: HandingIn = null;

  // What the page of the running work lends to the views in it
  examNavigation: Pick<Navigation, 'navigate'> | null = null;
  resetState: (() => void) | null = null;
  modalRef: Sheet | null = null;
  ModalWebViewRef: Sheet | null = null;
  fileUrl = '';

  // The sheet from which an answer is chosen
  answersModal: readonly unknown[] = [];
  selectedQuestionModal: QuestionCopy | null = null;
  setStateModal: ((answer: never) => void) | null = null;

  /** By the place of the question. */
  typed: ReadonlyMap<string, TypedAnswer> = new Map();

  // The exam that the school holds for the student's campus now
  SchoolExamInfo: ExamCategory | null = null;
  /** Its subjects that the student's grade sits, the next one first. */
  SchoolExamScheduleList: readonly SubjectExamWindow[] = [];
  /** The subject that the student opened, and what their grade can reach in it. */
  subjectSchedule: SubjectExamWindow | null = null;
  examSubjectScore: SubjectScore | null = null;
  /** The paper that was made up for the student. */
  examRef: DocumentRef<SchoolExamPaper> | null = null;
  generating = false;

  readonly watchers = new Watchers();

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { ...slots, stores: false, watchers: false }, { autoBind: true, deep: false });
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
