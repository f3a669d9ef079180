import type { DocumentRef } from '@/platform/cloud/types';
import type { DateKey, Keyed, Maybe, StoredFile } from './common';

// `stores/{school}/school_…`: the school's teaching videos, which are kept outside the app.

/** A grade or another level of education. */
export interface SchoolGrade extends Keyed {
  readonly name?: string;
  readonly page_key?: DateKey;
}

export interface SchoolSubject extends Keyed {
  readonly name?: string;
  readonly page_key?: DateKey;
  /** The grades that learn it. */
  readonly gradeArrayKey?: readonly string[];
}

export interface SchoolLesson extends Keyed {
  readonly name?: string;
  readonly page_key?: DateKey;
  readonly subjectKey?: string;
  readonly gradeKey?: string;
}

export interface SchoolTeacher {
  readonly firstName?: string;
  readonly lastName?: string;
  readonly downloadUrl?: string;
}

export interface SchoolVideo extends Keyed {
  readonly page_key: DateKey;
  /** Only `false` shows the video to people without an account. */
  readonly privateVideo?: boolean;
  readonly gradeKey?: string;
  readonly subjectKey?: string;
  readonly lessonKey?: string;
  readonly teacherRef?: DocumentRef<SchoolTeacher>;
  readonly teacherKey?: string;
  readonly name?: string;
  /** A text, as it is shown. */
  readonly duration?: string;
  readonly created_at?: Date;
  /** On the video site. A video without one is a file of the school. */
  readonly youtubeId?: Maybe<string>;
  readonly youtubeUrl?: Maybe<string>;
  readonly videoCoverFile?: Maybe<Pick<StoredFile, 'downloadUrl'>>;
  readonly videoFile?: Maybe<Pick<StoredFile, 'downloadUrl' | 'name'>>;
  /** HTML. */
  readonly description?: Maybe<string>;
  readonly total_views?: number;
  readonly total_downloads?: number;
  readonly total_do_exercises?: number;
}

/** The video that a list hands to the video's page. `null` means that its teacher is not known yet. */
export interface VideoWithTeacher extends SchoolVideo {
  readonly teacher?: SchoolTeacher | null;
}
