import type { ClassworkAssignment, CourseClasswork } from './classwork';
import type { Maybe, StatusRecord } from './common';
import type { ActiveExam, ExamQuestion, ExamSection } from './exams';

// `school_works/{classwork}_{student}/schoolwork_exams/{key}`: a work as one student got it, with their answers. Its
// content, the sections and the questions are documents of one collection.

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
  /** Its place among the questions of its section, from 0. */
  readonly shuffleArray: number;
  readonly shuffleOption: number;
  /** Each kind of question has a form of its own. */
  readonly studentAnswer?: unknown;
  readonly student_answer_at?: Maybe<Date>;
}

/** The work that runs now, as its page needs it. */
export interface RunningWork {
  readonly data: ExamContent;
  /** Only when it was begun before, here or on another device. */
  readonly startDate?: ActiveExam['startDate'];
  /** One of `CLASSWORK_TYPE` */
  readonly type: Maybe<StatusRecord>;
  /** Minutes */
  readonly duration: Maybe<number>;
  /** Of the assigned work */
  readonly classworkKey: ClassworkAssignment['key'];
}
