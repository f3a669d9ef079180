import { matchStr } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import { campusKeyOf, type ParentProfile, type StudentProfile } from '@/foundation/records';
import { parentProfileRef, studentProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, failedWith } from '@/platform/cloud';
import { arrayRemove, arrayUnion, documentIn } from '@/platform/cloud/values';
import { getTopics } from '@/services/appStorage';
import { same } from '../base/actions';
import type { ParentStore } from './ParentStore';

type Lists = Pick<ParentProfile, 'children' | 'childrenData' | 'childrenCampus' | 'childrenSchool'>;

const listsOf = ({ children, childrenData, childrenCampus, childrenSchool }: Partial<ParentProfile>): Lists => ({
  children: children ?? [],
  childrenData: childrenData ?? [],
  childrenCampus: childrenCampus ?? [],
  childrenSchool: childrenSchool ?? [],
});

const summaryOf = ({ key, full_name, trx_id, campus, school }: StudentProfile) => ({
  key,
  full_name,
  trx_id,
  campus,
  school,
  create_at: schoolTime(),
});

const reasonOf = (error: unknown) => {
  logFailure('child', error);
  return strings(failedWith('offline', error) ? 'noConnection' : 'wentWrong');
};

/**
 * Reads the profile from the server, and shows the children that it names: another device may have changed them, or this
 * one by an earlier try whose answer was lost.
 */
async function readParent({ stores: { student } }: ParentStore) {
  const isSame = same(() => student.uid);
  const { fields } = await cloud.get(documentIn(parentProfileRef(), student.uid), 'server');
  if (fields && isSame()) student.account = { ...student.account, ...listsOf(fields) };
  return fields;
}

/** The children that a parent follows. */
export const linkedChildren = {
  /**
   * Links the student whose code was scanned. `done` gets the parent's new lists, or `false` when the parent has closed
   * the message that says why it failed. Only entries are added, so that nothing gets lost when another device does the
   * same at this moment.
   */
  async addChildren(this: ParentStore, code: string, done: (lists: Lists | false) => void) {
    const refuse = (title: string) =>
      alert(title, undefined, [{ text: strings('ok'), style: 'cancel', onPress: () => done(false) }]);
    if (!code || !matchStr(code)) return refuse('Invalid QR code.');
    try {
      const ref = documentIn(parentProfileRef(), this.stores.student.uid);
      const [parent, { fields: child }] = await Promise.all([
        readParent(this),
        cloud.get(documentIn(studentProfileRef(), code), 'server'),
      ]);
      if (!parent) return refuse('Invalid QR code.');
      if (!child) return refuse(strings('noStudentAccount'));
      if (parent.children?.includes(code)) return refuse(strings('accountExited'));

      const summary = summaryOf({ ...child, key: code });
      const known = parent.childrenData ?? [];
      const isKnown = known.some(({ key }) => key === code);
      const campuses = [campusKeyOf(child)].filter((key) => !!key);
      const schools = [child.school?.key ?? child.schoolKey].filter((key) => !!key);
      await cloud.send(
        // Removed and added again, so that the latest one is last.
        { update: ref, fields: { childrenCampus: arrayRemove(...campuses), childrenSchool: arrayRemove(...schools) } },
        {
          update: ref,
          fields: {
            children: arrayUnion(code),
            childrenCampus: arrayUnion(...campuses),
            childrenSchool: arrayUnion(...schools),
            childrenData: isKnown ? known.map((each) => (each.key === code ? summary : each)) : arrayUnion(summary),
          },
        },
        { update: documentIn(studentProfileRef(), code), fields: { parentAccount: arrayUnion(parent.key) } },
      );
      done(listsOf((await readParent(this)) ?? {}));
    } catch (error) {
      refuse(reasonOf(error));
    }
  },

  async removeChild(this: ParentStore, childKey: string, done: (children: readonly string[]) => void) {
    try {
      const ref = documentIn(parentProfileRef(), this.stores.student.uid);
      const isLinked = (await readParent(this))?.children?.includes(childKey);
      if (isLinked) await cloud.send({ update: ref, fields: { children: arrayRemove(childKey) } });
      const left = (await readParent(this))?.children ?? [];
      if (isLinked) done(left);
      await this.forgetTopics(childKey, left);
    } catch (error) {
      alert(reasonOf(error));
    }
  },

  /** Ends the messages about a child, but for those of classes that another child attends too. */
  async forgetTopics(this: ParentStore, childKey: string, others: readonly string[]) {
    const { messaging } = this.stores;
    await messaging.unSubscribeTopics(childKey);
    const shared = await Promise.all(others.map((key) => getTopics(key).catch(() => [])));
    shared.flat().forEach((topic) => void messaging.follow(topic));
  },
};
