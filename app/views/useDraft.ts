import { useLayoutEffect, useRef, useState } from 'react';
import type { Act, Draft, PickedAttachment, SendResult } from '@/foundation/records';
import { resultOf } from '@/foundation/outbox';

type WrittenAct = Act<unknown, PickedAttachment>;

export interface DraftProps {
  /** What was written here and refused by the school. */
  refused: readonly WrittenAct[];
  /** Called when the content of refused acts was sent again or deleted. */
  onDone: (acts: readonly WrittenAct[]) => unknown;
}

const NOTHING: Draft = { text: '', files: [] };
const isEmpty = ({ text, files }: Draft) => !text && !files.length;

/** The draft without the part that was sent. */
const restOf = ({ text, files }: Draft, sent: Draft): Draft => ({
  text: (text.startsWith(sent.text) ? text.slice(sent.text.length) : text).trimStart(),
  files: files.filter((file) => !sent.files.includes(file)),
});

/**
 * The text and files that are being written in one place. If the school refuses them, they return here, in front of
 * what was written since.
 */
export function useDraft({ refused, onDone }: DraftProps) {
  const [draft, setDraft] = useState(NOTHING);
  /** The draft without waiting for the next drawing, for example after a photo was reduced. */
  const latest = useRef(draft);
  const [sending, setSending] = useState(false);
  const isSending = useRef(false);
  const last = refused.at(-1);
  /** The refused acts whose content is in the draft again. */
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
    // What is being sent is still part of the draft.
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

    /** The result of the last try, if some of it was refused. */
    result: last && resultOf(last),

    /** Sends the draft and empties it at once, for the next message. */
    sendAtOnce(deliver: (sent: Draft) => unknown) {
      if (isEmpty(latest.current)) return;
      void deliver(latest.current);
      change(NOTHING);
    },

    /**
     * Sends the draft, which stays until the result is known. Returns whether everything was sent or waits for a
     * connection.
     */
    async sendAndWait(deliver: (sent: Draft) => Promise<SendResult>): Promise<boolean> {
      // The button may be pressed again before the page shows that it is sending.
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
