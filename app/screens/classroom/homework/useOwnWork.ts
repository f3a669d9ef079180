import { useCallback } from 'react';
import { storedText } from '@/foundation/html/storedText';
import type { ClassworkAssignment, WorkDraft, WorkFile } from '@/foundation/records';
import { resultOf } from '@/foundation/outbox';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useStores } from '@/stores';
import { layText } from '@/stores/outbox/laying';
import { NO_CHANGES, shownSubmission } from '@/stores/student/assignments';
import { noteWith } from '@/stores/student/homework';
import { usePicking } from '@/views/usePicking';

interface Work {
  readonly attachFiles: readonly WorkFile[];
  readonly note: string;
}

const keyOf = (file: WorkFile) => ('key' in file ? file.key : null);

const withFiles = (files: readonly WorkFile[], { picked, removed }: Pick<WorkDraft, 'picked' | 'removed'>) => {
  const replaced = new Set([...removed, ...picked.map(keyOf)]);
  return [...files.filter((file) => !replaced.has(keyOf(file))), ...picked];
};

/** A student's submission for a work: what the school has, what is being sent, and later changes. */
export function useOwnWork(work: ClassworkAssignment) {
  const { outbox, student } = useStores();
  const change = (changes: Parameters<typeof student.changeWork>[1]) => student.changeWork(work, changes);
  const { attach, whenPicked } = usePicking(`homework ${work.key}`, (files) =>
    change(({ picked }) => ({ picked: [...picked, ...files] })),
  );

  function read() {
    const submission = shownSubmission(student, work);
    const { key, attachFile = [], note } = submission;
    const handedIn: Work = { attachFiles: attachFile, note: storedText(note) };
    const [act] = outbox.at('homework', work.key);
    const sent: Work = act
      ? {
          attachFiles: withFiles(attachFile, { picked: act.files, removed: act.what.removed }),
          note: noteWith(act, note),
        }
      : handedIn;
    const draft = student.workDrafts[work.key] ?? NO_CHANGES;
    const changed: Work = {
      attachFiles: withFiles(sent.attachFiles, draft),
      note: draft.note ? layText(sent.note, draft.note) : sent.note,
    };
    return { key, handedIn, act, sent, changed, submission };
  }
  const { key, handedIn, act, changed, submission } = read();
  const stored = handedIn.attachFiles.map(keyOf);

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
    /** The submission, once the teacher has graded it. */
    graded: submission.grade ? submission : null,
    /** What the school does not have: the remark, and the names of files. */
    unsent: [
      changed.note === handedIn.note ? '' : changed.note,
      ...changed.attachFiles.filter((file) => !stored.includes(keyOf(file))).map(({ name }) => name ?? ''),
    ].filter(Boolean),
    /** The result of the last try, if some of it was refused. */
    result: act?.state === 'refused' ? resultOf(act) : undefined,
    load: useCallback(
      () => Promise.all([student.recallWork(work), student.fetchSubmittedAssignment(work)]),
      [student, work],
    ),
    onChangeNote: (text: string) => change(() => ({ note: { now: text, before: [read().sent.note] } })),
    attach,
    onRemoveAttachFile: remove,
    submit,
  };
}
