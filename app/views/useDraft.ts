import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { Act, Draft, KeptDraft, PickedAttachment, SendResult } from '@/foundation/records';
import { resultOf, withKey } from '@/foundation/outbox';

type WrittenAct = Act<unknown, PickedAttachment>;

export interface DraftProps {
  /** What was written here and refused by the school. */
  refused: readonly WrittenAct[];
  /** Called when the content of refused acts was sent again or deleted. */
  onDone: (acts: readonly WrittenAct[]) => unknown;
  /** Keeps the draft when the page or the app is closed, with the ids of the refused acts whose content is in it. */
  device: {
    id: string;
    follow: (hear: (kept: Kept | null, isOfOtherTab: boolean) => void) => () => void;
    keep: (draft: Kept) => unknown;
  };
}

type Kept = KeptDraft<readonly string[], PickedAttachment>;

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
export function useDraft({ refused, onDone, device }: DraftProps) {
  const [draft, setDraft] = useState(NOTHING);
  /** The draft without waiting for the next drawing, for example after a photo was reduced. */
  const latest = useRef(draft);
  const [sending, setSending] = useState(false);
  /** The part of the draft that is being sent. */
  const going = useRef<Draft>(undefined);
  const last = refused.at(-1);
  /** The refused acts whose content is in the draft again. */
  const back = useRef<readonly WrittenAct[]>([]);
  /** The device has told what it keeps. Before that, nothing may take the place of it. */
  const isRecalled = useRef(false);

  function change(changes: Partial<Draft>) {
    const { text, files } = { ...latest.current, ...changes };
    latest.current = { text, files: files.map(withKey) };
    setDraft(latest.current);
    if (isEmpty(latest.current)) letGo();
    keep();
  }

  function keep() {
    if (!isRecalled.current) return;
    const { text, files } = going.current ? restOf(latest.current, going.current) : latest.current;
    const returned = back.current.map(({ id }) => id);
    device.keep({ text, files: files.map(withKey), what: returned.length ? returned : undefined });
  }

  /** Puts earlier texts and files in front of what is written already. */
  function putBack(earlier: readonly Partial<Draft>[]) {
    const parts = [...earlier, latest.current];
    change({
      text: parts.flatMap(({ text }) => text || []).join(' '),
      files: parts.flatMap(({ files }) => files ?? []),
    });
  }

  useEffect(
    () =>
      device.follow((kept, isOfOtherTab) => {
        isRecalled.current = true;
        if (going.current) return;
        back.current = refused.filter(({ id }) => kept?.what?.includes(id));
        if (!isOfOtherTab) return putBack(kept ? [kept] : []);
        latest.current = { text: kept?.text ?? '', files: kept?.files ?? [] };
        setDraft(latest.current);
      }),
    // Only when the page opens. After that, the draft is newer than what the device keeps, but for other tabs.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [],
  );

  function letGo() {
    if (back.current.length) onDone(back.current);
    back.current = [];
  }

  useLayoutEffect(() => {
    const fresh = refused.filter(({ id }) => !back.current.some((act) => act.id === id));
    // What is being sent is still part of the draft.
    if (!isRecalled.current || sending || !fresh.length) return;
    back.current = [...back.current, ...fresh];
    putBack(fresh);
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
      if (going.current) return false;
      const sent = latest.current;
      going.current = sent;
      setSending(true);
      const delivered = deliver(sent);
      letGo();
      // From now on the outbox keeps it.
      keep();
      const result = await delivered;
      going.current = undefined;
      setSending(false);
      change(restOf(latest.current, sent));
      return (result.sent || !!result.isWaiting) && !result.failedFiles.length;
    },
  };
}
