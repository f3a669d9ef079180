import { useCallback, useRef, useState } from 'react';
import { keepAttachment, removeAttachment } from '@/services/fileCache';
import { storedText } from '@/foundation/html/storedText';
import { logFailure } from '@/foundation/log';
import type { ClassworkAssignment, SendResult, StudentClasswork, WorkDraft, WorkFile } from '@/foundation/records';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { withPatience } from '@/platform/cloud/patience';
import type { PickedFile } from '@/platform/pickers';
import { useStores } from '@/stores';
import { NO_CHANGES } from '@/stores/student/assignments';
import { chooseDocument, choosePhotos, photograph } from '@/views/pickFiles';

const LARGEST = 25 * 1024 * 1024;
const [FILES, PHOTOS] = AttachButtons;

async function chooseDocumentToKeep(): Promise<readonly PickedFile[]> {
  const [file] = await chooseDocument();
  if (!file) return [];
  if ((file.size ?? 0) > LARGEST) {
    alert(strings('theFileYouSelectedIsTooLarge'), `${strings('maximumFileIs')} 25 MB`);
    return [];
  }
  return keepAttachment(file.uri, file.name).then(
    (uri) => [{ ...file, uri }],
    (error) => {
      logFailure('attachment', error);
      return [];
    },
  );
}

interface Work {
  readonly attachFiles: readonly WorkFile[];
  readonly note: string;
}

/** What a student hands in for a work: what is there already, and what they have changed of it. */
export function useOwnWork(work: ClassworkAssignment) {
  const { student } = useStores();
  const [stored, setStored] = useState<Partial<StudentClasswork>>({});
  // It may have been handed in from an earlier visit to the page, and only now have arrived.
  const latest = student.studentAssignment;
  if (latest !== stored && latest.key === work.key) setStored(latest);
  const [sent, setSent] = useState(false);
  const [result, setResult] = useState<SendResult>();
  /** Large photos take a moment until they are made small. */
  const picking = useRef<Promise<void>>(undefined);
  const draftNow = () => student.workDrafts[work.key] ?? NO_CHANGES;
  const change = (changes: Parameters<typeof student.changeWork>[1]) => student.changeWork(work.key, changes);

  const files = stored.attachFile ?? [];
  const handedIn: Work = { attachFiles: files, note: storedText(stored.note) };
  const changedBy = ({ picked, removed, note = handedIn.note }: WorkDraft): Work => ({
    attachFiles: [...files.filter(({ key }) => !removed.includes(key)), ...picked],
    note,
  });
  const changed = changedBy(draftNow());

  const load = useCallback(
    (onFound?: () => void) =>
      student.fetchSubmittedAssignment(work, (found) => {
        if (found.key) onFound?.();
      }),
    [student, work],
  );

  function add(files: readonly PickedFile[]) {
    if (files.length) change(({ picked }) => ({ picked: [...picked, ...files] }));
  }

  function attach({ key }: (typeof AttachButtons)[number]) {
    const choosing = key === FILES.key ? chooseDocumentToKeep() : key === PHOTOS.key ? choosePhotos() : photograph();
    picking.current = choosing.then(add);
  }

  function remove(file: WorkFile) {
    if (!('uri' in file)) return change(({ removed }) => ({ removed: [...removed, file.key] }));
    change(({ picked }) => ({ picked: picked.filter((other) => other !== file) }));
    void removeAttachment(file.uri);
  }

  /** Tells whether all of it is handed in. What did not go up, or came in the meantime, stays for another try. */
  async function submit(): Promise<boolean> {
    // Old browsers don't tell that somebody chose nothing.
    await withPatience(Promise.resolve(picking.current), () => {}, 5000);
    const draft = draftNow();
    const { attachFiles, note } = changedBy(draft);
    if (!attachFiles.length) {
      alert(strings('missingAttachFile'), strings('AttachYourWorkToSubmit'));
      return false;
    }
    const outcome = await student.submitAssignment(work, attachFiles, note);
    setResult(outcome);
    if (!outcome.sent) return false;
    setSent(true);
    const isSent = (file: PickedFile) => draft.picked.includes(file) && !outcome.failed?.includes(file);
    const keepRest = () =>
      change((now) => ({
        removed: [],
        picked: now.picked.filter((file) => !isSent(file)),
        note: now.note === draft.note ? undefined : now.note,
      }));
    // What went up is listed as handed in from the same moment on.
    await load(keepRest);
    keepRest();
    return !draftNow().picked.length;
  }

  return {
    /** Something is handed in. */
    submitted: sent || !!stored.key,
    handedIn,
    /** The same with what the student changed since. */
    changed,
    result,
    load,
    onChangeNote: (text: string) => change(() => ({ note: text })),
    attach,
    onRemoveAttachFile: remove,
    submit,
  };
}
