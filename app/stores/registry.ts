import type { AuditStore } from './AuditStore';
import type { AuthStore } from './auth';
import type { BookStore } from './book';
import type { DictionaryStore } from './DictionaryStore';
import type { ExamStore } from './exam';
import type { GradeStore } from './GradeStore';
import type { GrammarStore } from './GrammarStore';
import type { HomeStore } from './HomeStore';
import type { LecturerStore } from './lecturer';
import type { LocationStore } from './LocationStore';
import type { MeetingStore } from './MeetingStore';
import type { MessagingStore } from './MessagingStore';
import type { NotificationStore } from './NotificationStore';
import type { OutboxStore } from './outbox/OutboxStore';
import type { ParentStore } from './ParentStore';
import type { PaymentStore } from './PaymentStore';
import type { TestRunStore } from './placementTest';
import type { PlacementTestStore } from './PlacementTestStore';
import type { StudentStore } from './student';
import type { TestingStore } from './TestingStore';
import type { VideoStore } from './VideoStore';

/** Stores that only their own pages use: see `usePageStore`. */
export interface PageStores {
  lecturer: LecturerStore;
  book: BookStore;
  video: VideoStore;
  meeting: MeetingStore;
  payment: PaymentStore;
  grade: GradeStore;
  dictionary: DictionaryStore;
  grammar: GrammarStore;
  testRun: TestRunStore;
  placementTest: PlacementTestStore;
}

/** All stores by their names. A store that needs others gets this whole record. */
export interface Stores extends Partial<PageStores> {
  student: StudentStore;
  auth: AuthStore;
  home: HomeStore;
  messaging: MessagingStore;
  location: LocationStore;
  parent: ParentStore;
  exam: ExamStore;
  audit: AuditStore;
  notification: NotificationStore;
  testing: TestingStore;
  outbox: OutboxStore;
}
