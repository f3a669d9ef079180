import { storedText } from '@/foundation/html/storedText';
import type { ClassworkAssignment, SendResult, StudentClasswork, WorkDraft, WorkFile } from '@/foundation/records';
import { NOTHING_NEW } from '@/foundation/outbox';
import { studentClassworkRef } from '@/foundation/refs/classRefs';
import { workFilePath } from '@/foundation/storedNames';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import { loading, once } from '../base/actions';
import { readDocument } from '../base/reads';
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
  const what = { work, removed, shownNote };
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

  fetchSubmittedAssignment(this: StudentStore, work: ClassworkAssignment, done?: (submission: Stored) => void) {
    this.shownWork = work.key;
    this.studentAssignment = {};
    return loading(this, 'loadingAssignment', async (isCurrent) => {
      const stored = await readDocument(ownCopyRef(this, work));
      if (!isCurrent()) return;
      this.studentAssignment = stored ?? {};
      done?.(this.studentAssignment);
    });
  },

  /** Called when a submission has arrived: if its page is still open, it is shown there as handed in. */
  async showSubmission(this: StudentStore, work: ClassworkAssignment): Promise<boolean> {
    const isShown = () => this.shownWork === work.key;
    if (!isShown()) return true;
    // The device's own copy may be older than what has just arrived.
    const { fields } = await cloud.get(ownCopyRef(this, work), 'server');
    if (isShown()) this.studentAssignment = fields ?? {};
    return true;
  },
};
