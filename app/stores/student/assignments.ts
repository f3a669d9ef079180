import { filled } from '@/foundation/commonUtils';
import { storedText } from '@/foundation/html/storedText';
import type {
  ClassworkAssignment,
  KeptDraft,
  SendResult,
  StudentClasswork,
  WorkDraft,
  WorkFile,
} from '@/foundation/records';
import { mayHaveArrived, NOTHING_NEW, withKey } from '@/foundation/outbox';
import { workFilePath } from '@/foundation/storedNames';
import { cloud, CloudError } from '@/platform/cloud';
import type { PickedFile } from '@/platform/pickers';
import { once } from '../base/actions';
import { busyUntilKnown, watchUntilKnown } from '../base/reads';
import { draftAt } from '../outbox/drafts';
import { copyOf } from './classworkExams';
import { noteWith, titleOf } from './homework';
import type { StudentStore } from './StudentStore';

type Stored = Partial<StudentClasswork>;

export const NO_CHANGES: WorkDraft = { picked: [], removed: [] };

/** The submission that the open page shows. */
export const shownSubmission = ({ shownWork, studentAssignment }: StudentStore, work: ClassworkAssignment): Stored =>
  shownWork === work.key ? studentAssignment : {};

/** What the device keeps of the changes. The title names them at a sign-out. */
type KeptWork = KeptDraft<
  Pick<WorkDraft, 'removed' | 'note'> & { readonly work: { readonly title: string } },
  PickedFile
>;

const keptWork = ({ stores }: StudentStore, { key }: ClassworkAssignment) =>
  draftAt<KeptWork>(stores.outbox, 'homework', key);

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
  const former = outbox.at('homework', work.key);
  // Those that were handed in last may have arrived, although no answer came.
  const known = new Set([...attachFile, ...former.flatMap((act) => act.files)].map(({ key }) => key));
  const removed = [...known].filter((key) => !keys.has(key));
  const picked = files.flatMap((file) => ('uri' in file ? { storedAs: workFilePath(file.name), ...file } : []));
  const shownNote = storedText(stored);
  const text = note === shownNote ? undefined : note;
  if (!picked.length && !removed.length && text === undefined) return NOTHING_NEW;

  const triedNotes = former
    .filter(mayHaveArrived)
    .flatMap((act) => [...(act.what.triedNotes ?? []), noteWith(act, stored)]);
  const what = { work, removed, shownNote, triedNotes };
  const sending = outbox.send('homework', work.key, { text, files: picked, what });
  void outbox.drop(former);
  store.workDrafts = { ...store.workDrafts, [work.key]: undefined };
  void keptWork(store, work).keep({ files: [] });
  return sending;
}

export const assignments = {
  /** Remembers what the student changes of a work until it is handed in, also after a restart. */
  changeWork(this: StudentStore, work: ClassworkAssignment, changes: (now: WorkDraft) => Partial<WorkDraft>) {
    const now = this.workDrafts[work.key] ?? NO_CHANGES;
    const { picked, removed, note } = { ...now, ...changes(now) };
    const files = picked.map(withKey);
    this.workDrafts = { ...this.workDrafts, [work.key]: { picked: files, removed, note } };
    void keptWork(this, work).keep({ files, what: { removed, note, work: { title: titleOf(work) } } });
  },

  /** For changes from before a restart, or in another tab. */
  recallWork(this: StudentStore, work: ClassworkAssignment): Promise<void> {
    return watchUntilKnown(this.ofClass, 'kept work', (tellKnown) =>
      keptWork(this, work).follow((kept, isOfOtherTab) => {
        const { removed = [], note } = kept?.what ?? {};
        const draft = kept?.what && { picked: kept.files, removed, note };
        if (isOfOtherTab || !this.workDrafts[work.key]) this.workDrafts = { ...this.workDrafts, [work.key]: draft };
        tellKnown();
      }),
    );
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
        copyOf(this.uid, work),
        ({ fields, fromCache }) => {
          if (!fields && fromCache) return fail(new CloudError('offline'));
          this.studentAssignment = fields ? { ...fields, attachFile: filled(fields.attachFile) } : {};
          tellKnown();
        },
        fail,
      ),
    );
    return busyUntilKnown(this, 'loadingAssignment', watched).then(() => done?.(this.studentAssignment));
  },
};
