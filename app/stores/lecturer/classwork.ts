import { orderByDesc } from '@/foundation/commonUtils';
import type { ClassworkAssignment } from '@/foundation/records';
import { classworkRef } from '@/foundation/refs/classRefs';
import { busyUntilKnown, type Watched, watchList } from '../base/reads';
import type { LecturerStore } from './LecturerStore';

/** Older assignments hold the work of the course in another field. */
const withItem = (work: ClassworkAssignment): ClassworkAssignment => ({
  ...work,
  classworkData: work.classworkData ?? work.assignmentData,
});

/**
 * A tab and a page on top of it may show the same list. Each has its own watcher, so that the tab's stays when the page
 * closes.
 */
function watchWorks(
  store: LecturerStore,
  isGroup: boolean,
  works: 'classworkData' | 'groupWorkData',
  flag: 'loadingClasswork' | 'loadingGroupWork',
): Watched {
  const { term, key } = store.selectedClass;
  const ofKind = { ...classworkRef(term?.key, key), where: [['isGroup', '==', isGroup]] } as const;
  const watched = watchList(store.ofClass, Symbol(works), ofKind, (found) => {
    store[works] = orderByDesc(found.map(withItem), 'page_key');
  });
  return busyUntilKnown(store, flag, watched);
}

/** The works of the class, newest first, for single students and for groups. */
export const classwork = {
  fetchClasswork(this: LecturerStore): Watched {
    const watched = watchWorks(this, false, 'classworkData', 'loadingClasswork');
    this.unSubscribeClassworkRef = watched.release;
    return watched;
  },

  fetchGroupWork(this: LecturerStore): Watched {
    const watched = watchWorks(this, true, 'groupWorkData', 'loadingGroupWork');
    this.unSubscribeGroupWorkRef = watched.release;
    return watched;
  },
};
