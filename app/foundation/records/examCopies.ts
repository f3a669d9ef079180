import type { ClassworkAssignment, CourseClasswork } from './classwork';
import type { Maybe, StatusRecord } from './common';
import type { ExamQuestion, ExamSection } from './exams';

// `school_works/{classwork}_{student}/schoolwork_exams/{key}`: a student's copy of a work, with the answers. One
// collection holds its content, its sections and its questions.

/** 1 the content, 2 a section, 3 a question */
interface Copied {
  readonly schoolwork_exam_type: StatusRecord;
}

interface OfWork extends Copied {
  readonly classworkDataKey: string;
  readonly studentKey: string;
  readonly termKey: string;
  /** The class */
  readonly scheduleKey: string;
  readonly batchKey?: Maybe<string>;
  /** The assigned work */
  readonly classworkKey: string;
}

export type ExamContent = CourseClasswork & Copied;
export type SectionCopy = ExamSection & OfWork;

export interface QuestionCopy extends ExamQuestion, OfWork {
  readonly sectionKey: string;
  /** Its position in its section, from 0. */
  readonly shuffleArray: number;
  readonly shuffleOption: number;
  /** Its form depends on the kind of question. */
  readonly studentAnswer?: unknown;
  readonly student_answer_at?: Maybe<Date>;
}

/** What the page of the running work needs to know. */
export interface RunningWork {
  readonly data: ExamContent;
  /** By the school's clock */
  readonly startDate: Date;
  /** One of `CLASSWORK_TYPE` */
  readonly type: Maybe<StatusRecord>;
  /** Minutes */
  readonly duration: Maybe<number>;
  /** The key of the assigned work */
  readonly classworkKey: ClassworkAssignment['key'];
}
