/*
 * Names the types of the app's stores in two records, so that one store can reach another by its
 * key. The imports are types alone and vanish at run time, so a store may import this record while
 * the record names that store, without a loading cycle.
 */
import type { AuditStore } from './openClass/AuditStore';
import type { AuthStore } from './account';
import type { BookStore } from './library';
import type { DictionaryStore } from './english/DictionaryStore';
import type { ExamStore } from './exam';
import type { GradeStore } from './records/GradeStore';
import type { GrammarStore } from './english/GrammarStore';
import type { HomeStore } from './school/HomeStore';
import type { LecturerStore } from './lecturer';
import type { LocationStore } from './openClass/LocationStore';
import type { MeetingStore } from './lecturer/MeetingStore';
import type { MessagingStore } from './school/MessagingStore';
import type { NotificationStore } from './school/NotificationStore';
import type { OutboxStore } from './outbox/OutboxStore';
import type { ParentStore } from './parent/ParentStore';
import type { PaymentStore } from './records/PaymentStore';
import type { TestRunStore } from './placementTest';
import type { PlacementTestStore } from './placementTest/PlacementTestStore';
import type { StudentStore } from './student';
import type { TestingStore } from './placementTest/TestingStore';
import type { VideoStore } from './library/VideoStore';

/** Stores that only their own pages use: see `usePageStore`. */
export interface PageStores {
  /**
   * These keys become optional in `Stores`, because a page's store may not exist yet when another
   * store looks for it. Whoever reads one through `Stores` has to handle undefined.
   */
  lecturer: LecturerStore;
  book: BookStore;
  video: VideoStore;
  meeting: MeetingStore;
  payment: PaymentStore;
  dictionary: DictionaryStore;
  grammar: GrammarStore;
  testRun: TestRunStore;

  // No page uses these
  grade: GradeStore;
  placementTest: PlacementTestStore;
}

/** All stores by their names. A store that needs others gets this whole record. */
export interface Stores extends Partial<PageStores> {
  /**
   * From here on the stores are required, so other stores can use them without a check.
   */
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
