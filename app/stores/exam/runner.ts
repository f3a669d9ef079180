import type { QuestionCopy } from '@/foundation/records';
import type { Navigation, ViewedFile } from '@/foundation/routes';
import { ExamStore } from './ExamStore';

/** The fields of one run of an exam. The student's copy is kept, since the page still shows it. */
const ofRun = [
  'selectedExam',
  'selectedSectionIndex',
  'questionIndex',
  'resetState',
  'answersModal',
  'selectedQuestionModal',
  'modalRef',
  'ModalWebViewRef',
  'fileUrl',
  'dataExamAndType',
  'process',
  'uploadProcess',
  'examNavigation',
  'setStateModal',
  'examViewOnly',
  'SchoolExam',
] as const satisfies readonly (keyof ExamStore)[];

/** Connects the page of a running exam with the views in it. */
export const runner = {
  resetStore(this: ExamStore) {
    const fresh = new ExamStore(this.stores);
    Object.assign(this, Object.fromEntries(ofRun.map((name) => [name, fresh[name]])));
  },

  fetchSelectedIndex(this: ExamStore, index: number) {
    this.selectedSectionIndex = index;
    this.questionIndex = 0;
  },

  fetchResetState(this: ExamStore, reset: () => void) {
    this.resetState = reset;
  },

  fetchExamNavigation(this: ExamStore, navigation: Pick<Navigation, 'navigate'>) {
    this.examNavigation = navigation;
  },

  onViewImage(this: ExamStore, files: readonly ViewedFile[], index: number) {
    this.examNavigation?.navigate('VIEW_BIG_IMAGE', { data: files, index });
  },

  /** Opens the sheet with these answers. `choose` gets the chosen one. */
  fetchSelectOpenModal<Answer>(
    this: ExamStore,
    choose: (answer: Answer) => void,
    answers: readonly Answer[],
    question: QuestionCopy,
    open: (isReady: true) => void = () => this.modalRef?.open(),
  ) {
    this.setStateModal = choose;
    this.answersModal = answers;
    this.selectedQuestionModal = question;
    open(true);
  },

  onModalSelectAnswer(this: ExamStore, answer: unknown) {
    this.setStateModal?.(answer as never);
    this.modalRef?.close();
  },

  uploadStatus(this: ExamStore, isBusy: boolean, done?: () => void) {
    this.uploadProcess = isBusy;
    done?.();
  },
};
