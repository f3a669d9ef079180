import { orderByDesc } from '@/foundation/commonUtils';
import { quietly } from '@/foundation/log';
import type { ClassGroup } from '@/foundation/records';
import { classGroupsRef, classworkRef, studentClassworkRef } from '@/foundation/refs/classRefs';
import type { Query } from '@/platform/cloud';
import { busyUntilKnown, type Watched, watchList } from '../base/reads';
import type { StudentStore } from './StudentStore';

/** Works for single students and for groups. */
const lists = {
  classwork: {
    isGroup: false,
    loading: 'loadingClasswork',
    works: 'classworkData',
    shown: 'classworkWithSubmittedData',
    release: 'unSubscribeClassworkRef',
    releaseOwn: 'unSubscribeSubmittedClassworkRef',
  },
  groupWork: {
    isGroup: true,
    loading: 'loadingGroupWork',
    works: 'groupWorkData',
    shown: 'groupWorkWithSubmittedData',
    release: 'unSubscribeGroupWorkRef',
    releaseOwn: 'unSubscribeSubmittedGroupWorkRef',
  },
} as const;

/** Watches a list of works. It also draws the list again when the student hands in one. */
function watchWorks(store: StudentStore, kind: keyof typeof lists): Watched {
  const { uid, selectedClass } = store;
  const list = lists[kind];
  const ofKind = <Stored>(works: Query<Stored>) => ({ ...works, where: [['isGroup', '==', list.isGroup]] }) as const;
  const show = () => {
    store[list.shown] = [...store[list.works]];
  };
  // A tab and a page on top of it may show the same list. Each has its own watcher, so that the tab's stays when the
  // page closes.
  const classWorks = ofKind(classworkRef(selectedClass.term?.key, selectedClass.key));
  const works = watchList(store.ofClass, Symbol(kind), classWorks, (found) => {
    store[list.works] = orderByDesc(found, 'page_key');
    show();
  });
  const own = watchList(store.ofClass, Symbol(kind), ofKind(studentClassworkRef(uid, selectedClass.key)), show);
  quietly(kind, own);
  const ends = [works.release, own.release];
  const release = () => ends.forEach((end) => end());
  store[list.releaseOwn] = own.release;
  store[list.release] = release;
  return busyUntilKnown(store, list.loading, Object.assign(works, { release }));
}

/** The student's group in a class. */
export const ownGroupRef = ({
  account,
  selectedClass,
}: Pick<StudentStore, 'account' | 'selectedClass'>): Query<ClassGroup> => ({
  ...classGroupsRef(selectedClass.term?.key, selectedClass.key),
  where: [['studentsKey', 'array-contains', account.key ?? '']],
  limit: 1,
});

export const classwork = {
  fetchClasswork(this: StudentStore): Watched {
    return watchWorks(this, 'classwork');
  },

  fetchGroupWork(this: StudentStore): Watched {
    return watchWorks(this, 'groupWork');
  },

  fetchStudentGroupWork(this: StudentStore): Watched {
    const group = watchList(this.ofClass, 'group', ownGroupRef(this), ([found = null]) => {
      this.studentGroupWork = found;
    });
    this.unSubscribeGroupsWorkRef = group.release;
    return group;
  },
};
