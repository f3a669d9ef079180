import type { CourseItem, LessonChapter } from '@/foundation/records';
import type { TaskKind } from '@/foundation/routes';
import type { TextKey } from '@/foundation/translator';

/** What a lecturer has entered before assigning something. */
export interface Task {
  readonly item: CourseItem | null;
  readonly chapter: LessonChapter | null;
  /** As typed. */
  readonly point: string;
  /** Null as long as no day was picked. Then it is due at once. */
  readonly dueDay: Date | null;
  /** Whether the questions of a lesson are assigned with it. */
  readonly isIncluded: boolean;
  readonly note: string;
  readonly link: string;
}

export const TITLES = {
  lessons: 'assignLessons',
  group_classwork: 'assignClasswork',
  materials: 'shareMaterial',
  zoom: 'shareLinkConference',
} as const satisfies Record<TaskKind, TextKey>;

export const titleOf = (item: CourseItem) => item.title || item.name || '';

export const hasQuestions = (item: CourseItem | null) => !!item && 'questions' in item && !!item.questions?.length;

export const pointOf = (item: CourseItem) => String(('point' in item && item.point) || '');
