import type {
  Account,
  AuthorSummary,
  ChatMessage,
  ChatRoom,
  ClassMaterial,
  CourseLesson,
  DiscussionComment,
  DiscussionPost,
  LessonComment,
  SelectedClass,
} from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import type { Watchers } from '../base/actions';
import type { Stores } from '../registry';

/**
 * What pages need of an open class. The stores of students and of lecturers both have it, so their pages can be shared.
 */
export interface ClassStore {
  readonly stores: Stores;
  readonly watchers: Watchers;
  /** Watchers of the open class. They end when another one opens. */
  readonly ofClass: Watchers;
  readonly uid: string | null;
  readonly account: Account;
  /** Decides where the chats are stored: lecturers have them below their own profiles. */
  readonly isLecturer: boolean;
  selectedClass: SelectedClass;

  readonly photoUrl: string | null;
  readonly parentAccount: boolean;

  /** The lessons and materials of the class, newest first. */
  readonly data: readonly ClassMaterial[];
  selectedTopic: ClassMaterial | null;
  topicComments: readonly LessonComment[];
  likeTopicData: readonly string[];
  sectionLesson: readonly CourseLesson[];
  loading: boolean;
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
