import type { ComponentType } from 'react';
import type { Maybe, QuestionCopy, SectionCopy, SendResult, WorkFile } from '@/foundation/records';
import type { ViewedFile } from '@/foundation/routes';
import type { PickedFile } from '@/platform/pickers';
import type { ChoiceProps, ContentProps } from './contents';

/** What every view of a section gets from the page of the running work. */
export interface SectionViewProps {
  section: SectionCopy;
  /** The questions of the section, in this student's order. */
  data: readonly QuestionCopy[];
  /** Gets the index of the question at the top. */
  onPageSelected: (position: number) => void;
}

/** What questions need from the running work. Each page provides it by `useExam`. */
export interface RunningExam {
  /** The answers can be seen beside the right ones, but not changed. */
  readonly examViewOnly: boolean;
  /** The student's latest answer, from any of their devices, even if it is not sent yet. MobX tells its changes. */
  answerOf(question: QuestionCopy): unknown;
  /** What the school has, as far as this device knows. */
  storedAnswer(question: QuestionCopy): { readonly answer: unknown };
  /** Replaces the answer that is shown. */
  saveStudentAnswer(question: QuestionCopy, answer: unknown): Promise<SendResult>;
  /** Saves a text soon, or when the work is handed in. */
  typeStudentAnswer(question: QuestionCopy, text: string): void;
  /** Adds files to a written answer. They go out by themselves, and are shown at once. */
  attachFiles(question: QuestionCopy, picked: readonly PickedFile[]): Promise<SendResult>;
  /** Takes a file out of a written answer. If the school refuses that, the file stays. */
  removeAnswerFile(question: QuestionCopy, file: WorkFile): Promise<SendResult>;
  /** Whether the work takes no more files. */
  isOver(): boolean;
  /** Covers the page while photos are being made smaller. */
  uploadStatus(isBusy: boolean): void;
  /** Opens a sheet with these answers, below the question. */
  fetchSelectOpenModal<Answer>(
    choose: (answer: Answer) => void,
    answers: readonly Answer[],
    question: QuestionCopy,
  ): void;
  onViewImage(files: readonly ViewedFile[], index: number): void;
}

/** The two ways to write questions: as one text each, or as segments with formulas. */
export interface Writing {
  /** `num` is only shown in the list of sections. */
  SectionHeader: ComponentType<{ section: SectionCopy; num?: number }>;
  QuestionHeader: ComponentType<{ question: QuestionCopy; num: number }>;
  /** The question without its answers. */
  Question: ComponentType<ContentProps>;
  /** An answer to choose, or the chosen one. */
  Choice: ComponentType<ChoiceProps>;
}

export type Change<Answer> = (now: Maybe<Answer>) => Maybe<Answer>;

export interface AnswerProps<Answer> {
  question: QuestionCopy;
  /** All questions of the section, since an answer may be chosen from those of the others. */
  all: readonly QuestionCopy[];
  answer: Maybe<Answer>;
  /** Saves the answer that `make` returns for the latest one, unless it is the same. */
  onAnswer: (make: Change<Answer>) => void;
  /** Answers can only be seen. */
  disabled: boolean;
}

/** What is special about a kind of question. `Answer` is the type of its stored answers. */
export interface QuestionKind<Answer> {
  /** Whether the question is answered, which changes the colour of its card. */
  isGiven(answer: Maybe<Answer>, question: QuestionCopy): boolean;
  /** Shown between the question and its files. */
  Details?: ComponentType<ContentProps>;
  /** Shown below the question, for example its options. */
  Answer: ComponentType<AnswerProps<Answer>>;
}
