import type {
  Account,
  AuthorSummary,
  ChatMessage,
  ChatRoom,
  ClassMaterial,
  DiscussionComment,
  DiscussionPost,
  LessonComment,
  SelectedClass,
} from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import type { Watchers } from './actions';
import type { Stores } from './registry';

/**
 * What people read and write in a class is the same for all of them, be it in the store of students and parents or in
 * that of lecturers.
 */
export interface ClassStore {
  readonly stores: Stores;
  readonly watchers: Watchers;
  /** Those of the class in use. Opening another one ends them. */
  readonly ofClass: Watchers;
  readonly uid: string | null;
  readonly account: Account;
  /** Lecturers keep their chats among the lecturers. */
  readonly isLecturer: boolean;
  selectedClass: SelectedClass;

  readonly photoUrl: string | null;
  readonly parentAccount: boolean;

  /** What is given to the class, newest first. */
  readonly data: readonly ClassMaterial[];
  selectedTopic: ClassMaterial | null;
  topicComments: readonly LessonComment[];
  loadingComment: boolean;
  totalCurrentLesson: number;
  totalLessonUpComming: number;

  discussions: readonly DiscussionPost[];
  comments: readonly DiscussionComment[];
  loadingDiscussion: boolean;
  loadingPostDiscussion: boolean;
  moreLoadingDiscussion: boolean;
  refreshLoadingDiscussion: boolean;
  totalCurrentDiscussion: number;
  totalDiscussionUpComming: number;
  readonly discussionOffSite: number;
  lastVisibleDiscussion: DiscussionPost | null;

  fetchMoreLesson(): Promise<void>;
  fetchRefreshLesson(): Promise<void>;
  fetchSelectedTopic(material: ClassMaterial, navigation: Navigation): void;

  selectedChatRoom: AuthorSummary | null;
  chats: readonly ChatMessage[];
  hasOlderChats: boolean;
  chatRooms: readonly ChatRoom[];
  isUploadingFiles: boolean;
}
