/*
 * Models a lecturer's lessons and what happens to them once a class gets them. A `CourseLesson`
 * belongs to a chapter through `groupKey` and carries its own questions and answers.
 * `ClassMaterial` wraps such a lesson with the class, the term and the dates, and counts its
 * views, likes and comments. A student's answers to the questions end up as `ExerciseAnswer`
 * entries inside one `LessonExerciseResult`.
 */
import type { AnyRef, DateKey, Keyed, Maybe, StatusRecord, StoredFile } from './common';
import type { AuthorSummary } from './discussion';

/**
 * Name, text, formula and file are all optional, so an answer may consist of a picture alone, and
 * code that shows one cannot count on a text.
 */
export interface LessonAnswer extends Keyed {
  readonly name?: string;
  readonly text?: string;
  /** In TeX, if the question has formulas. */
  readonly equation?: Maybe<string>;
  readonly isCorrect?: boolean;
  readonly type?: Maybe<StatusRecord>;
  readonly file?: Maybe<StoredFile>;
}

export interface LessonQuestion extends Keyed {
  readonly question?: string;
  readonly mathType?: Maybe<StatusRecord>;
  readonly answers?: readonly LessonAnswer[];
  readonly file?: Maybe<StoredFile>;
}

/** A lesson of a lecturer's course, `instructors/{instructor}/courses/{course}/lessons/{key}`. */
export interface CourseLesson extends Keyed {
  readonly title?: Maybe<string>;
  readonly name?: Maybe<string>;
  readonly description?: Maybe<string>;
  readonly order?: number;
  readonly page_key?: DateKey;
  readonly date_key?: DateKey;
  /** The key of the chapter. */
  readonly groupKey?: Maybe<string>;
  /** The key of the course, unlike other fields of this name. */
  readonly classKey?: Maybe<string>;
  readonly point?: Maybe<number>;
  readonly lessonType?: Maybe<{ readonly key: string; readonly name?: string }>;
  readonly materialType?: Maybe<StatusRecord>;
  /**
   * Single entries may be null as well as the list missing, so each one needs a check before its
   * fields are read. The same holds for `questions`.
   */
  readonly files?: readonly Maybe<StoredFile>[];
  readonly questions?: readonly Maybe<LessonQuestion>[];
  /**
   * May be a plain boolean, so a true value does not prove that there is a string to use.
   */
  readonly youtube?: Maybe<string | boolean>;
  readonly youtubeId?: Maybe<string>;
  readonly fileName?: Maybe<string>;
  readonly downloadUrl?: Maybe<string>;
  readonly fileDetail?: Maybe<Partial<StoredFile>>;
  readonly audioFileName?: Maybe<string>;
  readonly downloadAudioUrl?: Maybe<string>;
  readonly audioFileDetail?: Maybe<Partial<StoredFile>>;
}

export interface LessonChapter extends Keyed {
  readonly name?: Maybe<string>;
  readonly title?: Maybe<string>;
  readonly page_key?: DateKey;
  readonly created_at?: Date;
}

/** A lesson or material assigned to a class, `academic_year/{term}/schedules/{class}/materials/{key}`. */
export interface ClassMaterial extends Keyed {
  readonly page_key: DateKey;
  readonly created_at?: Date;
  readonly created_by?: string;
  readonly created_byRef?: AnyRef;
  readonly point?: Maybe<number>;
  readonly note?: Maybe<string>;
  readonly expire_date?: Maybe<Date>;
  readonly expire_date_key?: Maybe<DateKey>;
  readonly due_date?: Maybe<Date>;
  /**
   * May be null or absent even when `lessonKey` is set, since the types do not tie the two
   * together.
   */
  readonly lesson?: Maybe<CourseLesson>;
  readonly lessonKey?: string;
  /** The lecturer has left out the exercise. Missing for a material. */
  readonly exclude?: boolean;
  /**
   * The key of the class, so it is not interchangeable with `lesson.classKey`, which names the
   * course.
   */
  readonly classKey?: string;
  readonly termKey?: string;
  readonly batchKey?: Maybe<string>;
  readonly likeData?: readonly string[];
  readonly total_comment?: number;
  readonly total_view?: number;
  /**
   * Kept apart from `likeData`; nothing in the type makes this number equal the length of that
   * list.
   */
  readonly total_liked?: number;
}

export interface CommentAuthor extends AuthorSummary {
  readonly trx_id?: Maybe<string>;
  readonly gender?: Maybe<StatusRecord>;
  readonly mobile_phone?: Maybe<string>;
}

export interface LessonComment extends Keyed {
  readonly created_at: Date;
  readonly created_by: string;
  readonly created_byRef: AnyRef;
  readonly page_key: DateKey;
  readonly studentData?: Maybe<CommentAuthor>;
  readonly comment: string;
}

export interface LessonLike extends Keyed {
  readonly classKey: string;
  readonly termKey: string;
  readonly createdDate: Date;
  readonly createdBy: string;
  readonly studentAccount: boolean;
}

export interface ExerciseAnswer extends Keyed {
  readonly index: number;
  /**
   * The whole answer, not just its key.
   */
  readonly answer: LessonAnswer;
  readonly remainingScore: number;
  readonly score: number;
  readonly correct: boolean;
}

/** A student's score on the questions of one material. Its key is the student's and the material's, joined by "_". */
export interface LessonExerciseResult extends Keyed {
  readonly studentKey: string;
  readonly endDate: Date;
  readonly subActivityKey: readonly string[];
  /**
   * Despite its name this holds the answers themselves, not references to documents, so they can
   * be used without another read.
   */
  readonly subActivityRef: readonly ExerciseAnswer[];
  readonly totalCorrect: number;
  readonly totalCompleted: number;
}
