import type { AnyRef, Fields, Keyed, Maybe } from './common';

/** One kind of exercise of a lesson or skill, and the activity that it opens. */
export interface EnglishModule extends Keyed {
  readonly activityTypeKey?: string;
  readonly activityTypeName?: string;
  readonly skillKey?: string;
  readonly skillName?: string;
  readonly lessonName?: string;
  readonly defaultActivityKey?: string;
}

/** A module with the student's progress. */
export interface StudiedModule extends EnglishModule {
  readonly startDate: Date | null;
  readonly endDate: Date | null;
  readonly totalCompleted: number | null;
  readonly totalCorrect: number | null;
}

export interface EnglishLesson extends Keyed {
  readonly name?: string;
  readonly order?: number;
  readonly fileurl?: string;
  readonly moduleRef?: readonly EnglishModule[];
  readonly activityKey?: readonly string[];
  readonly activityRef?: readonly EnglishModule[];
}

export interface EnglishLevel extends Keyed {
  readonly name?: string;
  readonly khName?: string;
  readonly lessonRef?: readonly EnglishLesson[];
}

export interface EnglishSkill extends Keyed {
  readonly name?: string;
  readonly moduleRef?: readonly EnglishModule[];
}

export interface SkillAverage extends Keyed {
  readonly totalSkillCorrect?: number;
}

/** How much is done, and how well. Both in percent. */
export interface Progress {
  readonly totalCompleted: number;
  readonly totalCorrect: number;
  readonly skills?: readonly SkillAverage[];
}

/** `students/{uid}/admissions/{admission}/levels/{level}`, written by the school. */
export interface LevelProgress extends Keyed {
  readonly lessonDetailRef?: readonly (Keyed & Progress)[];
}

/** The student's progress in one lesson or skill below the level. */
export interface ActivityProgress extends Keyed {
  readonly activityDetailRef?: readonly (Keyed &
    Partial<Progress> & { readonly startDate?: Date; readonly endDate?: Date })[];
}

/** A word, line or question of an activity; each kind adds fields of its own. */
export interface ActivityItem extends Keyed, Fields {
  readonly key: string;
  readonly soundDownloadURL?: string;
}

export interface ResourceActivity extends Keyed {
  readonly name?: string;
  readonly activityTypeKey: string;
  readonly activityTypeName?: string;
  readonly skillKey?: string;
  readonly skillName?: string;
  readonly hasSubActivity?: boolean;
  /** One recording for all of its items. */
  readonly soundDownloadURL?: string;
  readonly reading?: string;
  readonly instruction?: string;
  readonly languageNotes?: string;
  readonly pictureDownloadURL?: string;
  /** The id of its film on the video site. */
  readonly youtubeId?: string;
  readonly grammar?: string;
  readonly exampleQuestion?: string;
  readonly exampleAnswer?: string;
  /** The groups into which its words have to be sorted. */
  readonly groups?: readonly (Keyed & { readonly name?: string })[];
  readonly questions?: readonly ActivityItem[];
  readonly conversations?: readonly ActivityItem[];
  readonly words?: readonly ActivityItem[];
  readonly exercises?: readonly ActivityItem[];
}

/** The exercise that a student has chosen, and the lesson or skill that it was chosen from. */
export interface ChosenExercise {
  readonly selectedActivityKey: string | null;
  readonly selectedActivityTypeKey: string | null;
  readonly selectedSkillKey: string | null;
  readonly selectLesson: EnglishLesson | null;
}

/** The student's answer to one item. Each kind of exercise adds fields of its own. */
export interface ItemResult extends Keyed, Fields {
  readonly key: string;
  readonly index: number;
  readonly answer?: unknown;
  /** The highest score that this try could earn. */
  readonly remainingScore: number;
  readonly score: number;
  readonly correct: boolean;
}

export interface ActivityResult extends Keyed, Progress {
  readonly skillKey?: Maybe<string>;
  readonly skillName?: Maybe<string>;
  readonly activityTypeName?: Maybe<string>;
  readonly hasSubActivity?: boolean;
  readonly resourceLessonRef?: Maybe<AnyRef>;
  readonly studentKey: string;
  readonly startDate: Date;
  readonly endDate: Date;
  readonly subActivityRef: Maybe<readonly ItemResult[]>;
  /** The answered items, the latest last. */
  readonly subActivityKey: Maybe<readonly string[]>;
}
