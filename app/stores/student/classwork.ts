import { orderByDesc, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { ClassGroup } from '@/foundation/records';
import { classGroupsRef, classworkRef, studentClassworkRef } from '@/foundation/refs/classRefs';
import { cloud, type Query, type Release } from '@/platform/cloud';
import { watchList } from '../reads';
import type { StudentStore } from './StudentStore';

/** The works of a class that everybody does alone, and those that a group does together. */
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

/** Keeps a list of works, and draws it anew when the student has handed in one. What it returns ends that. */
function watchWorks(store: StudentStore, kind: keyof typeof lists): Release {
  const { uid, selectedClass } = store;
  const list = lists[kind];
  const ofKind = <Stored>(works: Query<Stored>) => ({ ...works, where: [['isGroup', '==', list.isGroup]] }) as const;
  const show = () => {
    store[list.shown] = [...store[list.works]];
    store[list.loading] = false;
  };
  const fail = (error: unknown) => {
    logFailure(kind, error);
    store.ofClass.release(kind);
    show();
  };
  const release = store.ofClass.share(kind, () => {
    store[list.loading] = true;
    let isKnown = false;
    const releaseClass = cloud.watchQuery(
      ofKind(classworkRef(selectedClass.term?.key, selectedClass.key)),
      (answer) => {
        if (answer.fromCache && !answer.documents.length) return;
        isKnown = true;
        store[list.works] = orderByDesc(pushToArray(answer), 'page_key');
        show();
      },
      fail,
    );
    const releaseOwn = cloud.watchQuery(
      ofKind(studentClassworkRef(uid, selectedClass.key)),
      () => isKnown && show(),
      (error) => logFailure(kind, error),
    );
    store[list.releaseOwn] = releaseOwn;
    return () => {
      releaseClass();
      releaseOwn();
    };
  });
  store[list.release] = release;
  return release;
}

/** The group that the student belongs to in a class. */
export const ownGroupRef = ({
  account,
  selectedClass,
}: Pick<StudentStore, 'account' | 'selectedClass'>): Query<ClassGroup> => ({
  ...classGroupsRef(selectedClass.term?.key, selectedClass.key),
  where: [['studentsKey', 'array-contains', account.key ?? '']],
  limit: 1,
});

export const classwork = {
  fetchClasswork(this: StudentStore): Release {
    return watchWorks(this, 'classwork');
  },

  fetchGroupWork(this: StudentStore): Release {
    return watchWorks(this, 'groupWork');
  },

  fetchStudentGroupWork(this: StudentStore) {
    this.unSubscribeGroupsWorkRef = this.ofClass.hold('group', () =>
      watchList('group', ownGroupRef(this), ([group = null]) => {
        this.studentGroupWork = group;
      }),
    );
  },
};
