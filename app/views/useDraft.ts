import { useLayoutEffect, useRef, useState } from 'react';
import type { Act, Draft, PickedAttachment, SendResult } from '@/foundation/records';
import { resultOf } from '@/foundation/outbox';

type WrittenAct = Act<unknown, PickedAttachment>;

export interface DraftProps {
  /** What was written here and the school refused. */
  refused: readonly WrittenAct[];
  /** Its content was sent anew, or deleted. */
  onDone: (acts: readonly WrittenAct[]) => unknown;
}

const NOTHING: Draft = { text: '', files: [] };
const isEmpty = ({ text, files }: Draft) => !text && !files.length;

/** What was written since, without what was sent. */
const restOf = ({ text, files }: Draft, sent: Draft): Draft => ({
  text: (text.startsWith(sent.text) ? text.slice(sent.text.length) : text).trimStart(),
  files: files.filter((file) => !sent.files.includes(file)),
});

/** What is being written in one place. What the school refuses comes back into it, before what was written since. */
export function useDraft({ refused, onDone }: DraftProps) {
  const [draft, setDraft] = useState(NOTHING);
  /** Known at once, also to who waits for a photo that is being made small. */
  const latest = useRef(draft);
  const [sending, setSending] = useState(false);
  const isSending = useRef(false);
  const last = refused.at(-1);
  /** The refused ones that are in the fields again. */
  const back = useRef<readonly WrittenAct[]>([]);

  function change(changes: Partial<Draft>) {
    latest.current = { ...latest.current, ...changes };
    setDraft(latest.current);
    if (isEmpty(latest.current)) letGo();
  }

  function letGo() {
    if (back.current.length) onDone(back.current);
    back.current = [];
  }

  useLayoutEffect(() => {
    const fresh = refused.filter(({ id }) => !back.current.some((act) => act.id === id));
    // What is being sent is still in the fields.
    if (sending || !fresh.length) return;
    back.current = [...back.current, ...fresh];
    const parts = [...fresh, latest.current];
    change({
      text: parts.flatMap(({ text }) => text || []).join(' '),
      files: parts.flatMap(({ files }) => files),
    });
  });

  return {
    draft,
    latest,
    sending,
    change,

    /** How the last sending ended, when something of it is in the fields again. */
    result: last && resultOf(last),

    /** The fields are free for the next message at once. */
    sendAtOnce(deliver: (sent: Draft) => unknown) {
      if (isEmpty(latest.current)) return;
      void deliver(latest.current);
      change(NOTHING);
    },

    /** What is sent stays in the fields until it is known how that ended. Tells whether nothing of it comes back. */
    async sendAndWait(deliver: (sent: Draft) => Promise<SendResult>): Promise<boolean> {
      // A second press may come before the first one shows.
      if (isSending.current) return false;
      isSending.current = true;
      setSending(true);
      const sent = latest.current;
      const delivered = deliver(sent);
      letGo();
      const result = await delivered;
      isSending.current = false;
      setSending(false);
      change(restOf(latest.current, sent));
      return (result.sent || !!result.isWaiting) && !result.failedFiles.length;
    },
  };
}
