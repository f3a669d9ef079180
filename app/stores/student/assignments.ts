import { storedText } from '@/foundation/html/storedText';
import type { ClassworkAssignment, SendResult, StudentClasswork, WorkDraft, WorkFile } from '@/foundation/records';
import { NOTHING_NEW } from '@/foundation/outbox';
import { studentClassworkRef } from '@/foundation/refs/classRefs';
import { workFilePath } from '@/foundation/storedNames';
import { cloud, CloudError } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { once } from '../base/actions';
import { busyUntilKnown, watchUntilKnown } from '../base/reads';
import { noteWith } from './homework';
import type { StudentStore } from './StudentStore';

type Stored = Partial<StudentClasswork>;

export const NO_CHANGES: WorkDraft = { picked: [], removed: [] };

const ownCopyRef = ({ uid }: StudentStore, { key, classKey }: ClassworkAssignment) =>
  documentIn(studentClassworkRef(uid, classKey), key);

/** The submission that the open page shows. */
export const shownSubmission = ({ shownWork, studentAssignment }: StudentStore, work: ClassworkAssignment): Stored =>
  shownWork === work.key ? studentAssignment : {};

/** Sends the student's changes to what the page showed. They replace earlier ones that are waiting or were refused. */
async function handIn(
  store: StudentStore,
  work: ClassworkAssignment,
  files: readonly WorkFile[],
  note: string,
): Promise<SendResult> {
  const { outbox } = store.stores;
  const { attachFile = [], note: stored } = shownSubmission(store, work);
  const keys = new Set(files.map((file) => 'key' in file && file.key));
  const removed = attachFile.flatMap(({ key }) => (keys.has(key) ? [] : key));
  const picked = files.flatMap((file) => ('uri' in file ? { storedAs: workFilePath(file.name), ...file } : []));
  const shownNote = storedText(stored);
  const text = note === shownNote ? undefined : note;
  if (!picked.length && !removed.length && text === undefined) return NOTHING_NEW;

  const former = outbox.at('homework', work.key);
  const tried = former.filter(({ isTried, state }) => isTried || state === 'sent');
  const triedNotes = tried.flatMap((act) => [...(act.what.triedNotes ?? []), noteWith(act, stored)]);
  const what = { work, removed, shownNote, triedNotes };
  const sending = outbox.send('homework', work.key, { text, files: picked, what });
  void outbox.drop(former);
  store.workDrafts = { ...store.workDrafts, [work.key]: undefined };
  return sending;
}

export const assignments = {
  /** Remembers what the student changes of a work, until it is handed in. */
  changeWork(this: StudentStore, workKey: string, changes: (now: WorkDraft) => Partial<WorkDraft>) {
    const now = this.workDrafts[workKey] ?? NO_CHANGES;
    this.workDrafts = { ...this.workDrafts, [workKey]: { ...now, ...changes(now) } };
  },

  /** `done` is only called after a success. */
  async submitAssignment(
    this: StudentStore,
    work: ClassworkAssignment,
    files: readonly WorkFile[],
    note: string,
    done?: (isDone: true) => void,
  ): Promise<SendResult> {
    const result = await once(this, 'progressSubmitAssignment', () => handIn(this, work, files, note));
    if (result?.sent) done?.(true);
    return result ?? NOTHING_NEW;
  },

  /**
   * Watches what the school has of a work: others of the group, the teacher or the student on another device may change
   * it. `done` gets the first answer.
   */
  fetchSubmittedAssignment(this: StudentStore, work: ClassworkAssignment, done?: (submission: Stored) => void) {
    this.shownWork = work.key;
    this.studentAssignment = {};
    const watched = watchUntilKnown(this.ofClass, 'own work', (tellKnown, fail) =>
      cloud.watch(
        ownCopyRef(this, work),
        ({ fields, fromCache }) => {
          if (!fields && fromCache) return fail(new CloudError('offline'));
          this.studentAssignment = fields ?? {};
          tellKnown();
        },
        fail,
      ),
    );
    return busyUntilKnown(this, 'loadingAssignment', watched).then(() => done?.(this.studentAssignment));
  },
};
