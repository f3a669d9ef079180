import type { ComponentType } from 'react';
import type { AttachedFile, Maybe, QuestionCopy, SectionCopy, SendResult, WorkFile } from '@/foundation/records';
import type { ViewedFile } from '@/foundation/routes';
import type { Source } from '@/platform/cloud/types';
import type { ChoiceProps, ContentProps } from './contents';

/** What the page of a running work gives to the view of a section, whatever kind of questions that holds. */
export interface SectionViewProps {
  section: SectionCopy;
  /** Its questions, in the order in which this student gets them. */
  data: readonly QuestionCopy[];
  /** Its footer offers to hand the work in. */
  isLastSection: boolean;
  onMoveQuestion: (to: 'prev' | 'next') => void;
  onSubmit: () => void;
  /** Which question stands at the top, from 0. */
  onPageSelected: (position: number) => void;
}

/** What the questions do with the work that runs. Each page of one provides it: see `useExam`. */
export interface RunningExam {
  /** Answers are only looked at, beside the right ones. */
  readonly examViewOnly: boolean;
  /** The answer as it is stored, or as it will be when the last one has arrived. */
  fetchStudentAnswer(question: QuestionCopy, source?: Source): Promise<Pick<QuestionCopy, 'studentAnswer'> | null>;
  /** Takes the place of the former answer. `isText`: only its text does, and its files stay. */
  saveStudentAnswer(question: QuestionCopy, answer: unknown, isText?: boolean): Promise<SendResult>;
  /** Saves a text after a pause, or when the work is handed in before. */
  typeStudentAnswer(question: QuestionCopy, text: string): void;
  /** Saves a written answer without one of its files. When the school refuses that, the file stays. */
  removeAnswerFile(question: QuestionCopy, answer: unknown, file: WorkFile): Promise<SendResult>;
  uploadExamFiles(files: readonly WorkFile[]): Promise<{
    readonly files: readonly AttachedFile[];
    readonly failedFiles: readonly string[];
  }>;
  /** Covers the page while files are on their way. */
  uploadStatus(isBusy: boolean): void;
  /** Lets the student choose one of these in a sheet, which shows the question above them. */
  fetchSelectOpenModal<Answer>(
    choose: (answer: Answer) => void,
    answers: readonly Answer[],
    question: QuestionCopy,
  ): void;
  onViewImage(files: readonly ViewedFile[], index: number): void;
}

/** How questions are written: as one text each, or in pieces with formulas. */
export interface Writing {
  /** Its number only stands in the list of sections. */
  SectionHeader: ComponentType<{ section: SectionCopy; num?: number }>;
  QuestionHeader: ComponentType<{ question: QuestionCopy; num: number }>;
  /** A question by itself. */
  Question: ComponentType<ContentProps>;
  /** An answer that can be chosen, or was. */
  Choice: ComponentType<ChoiceProps>;
}

export type Change<Answer> = (now: Maybe<Answer>) => Maybe<Answer>;

export interface AnswerProps<Answer> {
  question: QuestionCopy;
  /** All questions of the section: an answer may be chosen from those of the others. */
  all: readonly QuestionCopy[];
  answer: Maybe<Answer>;
  /** Saves what `make` gives for the latest answer, unless that is the same. */
  onAnswer: (make: Change<Answer>) => void;
  /** Only shows it. For answers that are saved later, or in parts. */
  change: (make: Change<Answer>) => Maybe<Answer>;
  /** The stored answer is not known yet, or answers are only looked at. */
  disabled: boolean;
}

/** What tells one kind of questions from the others. `Answer` is the form in which its answers are stored. */
export interface QuestionKind<Answer> {
  /** Whether the question counts as answered: its card takes that colour. */
  isGiven(answer: Maybe<Answer>, question: QuestionCopy): boolean;
  /** Stands between the question and its files. */
  Details?: ComponentType<ContentProps>;
  /** What stands below the question, such as its options. */
  Answer: ComponentType<AnswerProps<Answer>>;
}
