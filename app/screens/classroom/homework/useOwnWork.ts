import { useCallback } from 'react';
import { storedText } from '@/foundation/html/storedText';
import type { ClassworkAssignment, WorkDraft, WorkFile } from '@/foundation/records';
import { resultOf } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { NO_CHANGES, shownSubmission } from '@/stores/student/assignments';
import { usePicking } from '@/views/usePicking';

interface Work {
  readonly attachFiles: readonly WorkFile[];
  readonly note: string;
}

const keyOf = (file: WorkFile) => ('key' in file ? file.key : null);

function withChanges({ attachFiles, note }: Work, { picked, removed, note: typed = note }: WorkDraft): Work {
  const replaced = new Set([...removed, ...picked.map(keyOf)]);
  return { attachFiles: [...attachFiles.filter((file) => !replaced.has(keyOf(file))), ...picked], note: typed };
}

/** A student's submission for a work: what the school has, what is being sent, and later changes. */
export function useOwnWork(work: ClassworkAssignment) {
  const { outbox, student } = useStores();
  const change = (changes: Parameters<typeof student.changeWork>[1]) => student.changeWork(work.key, changes);
  const { attach, whenPicked } = usePicking((files) => change(({ picked }) => ({ picked: [...picked, ...files] })));

  function read() {
    const { key, attachFile = [], note } = shownSubmission(student, work);
    const handedIn: Work = { attachFiles: attachFile, note: storedText(note) };
    const [act] = outbox.at('homework', work.key);
    const sent = act ? { picked: act.files, removed: act.what.removed, note: act.text } : NO_CHANGES;
    const draft = student.workDrafts[work.key] ?? NO_CHANGES;
    return { key, handedIn, act, changed: withChanges(withChanges(handedIn, sent), draft) };
  }
  const { key, handedIn, act, changed } = read();

  /** Returns whether everything was handed in. Files that failed or were added meanwhile stay for another try. */
  async function submit(): Promise<boolean> {
    await whenPicked();
    const { attachFiles, note } = read().changed;
    if (!attachFiles.length) {
      alert(strings('missingAttachFile'), strings('AttachYourWorkToSubmit'));
      return false;
    }
    const { sent, failedFiles } = await student.submitAssignment(work, attachFiles, note);
    return sent && !failedFiles.length && !student.workDrafts[work.key];
  }

  function remove(file: WorkFile) {
    const { picked } = student.workDrafts[work.key] ?? NO_CHANGES;
    if (picked.some((other) => other === file))
      change((now) => ({ picked: now.picked.filter((other) => other !== file) }));
    else change(({ removed }) => ({ removed: [...removed, keyOf(file) ?? ''] }));
  }

  return {
    /** The school has a submission. */
    submitted: !!key || act?.state === 'sent',
    notSentYet: act?.state === 'waiting',
    handedIn,
    /** The submission with the student's changes. */
    changed,
    /** The result of the last try, if some of it was refused. */
    result: act?.state === 'refused' ? resultOf(act) : undefined,
    load: useCallback(() => student.fetchSubmittedAssignment(work), [student, work]),
    onChangeNote: (text: string) => change(() => ({ note: text })),
    attach,
    onRemoveAttachFile: remove,
    submit,
  };
}
