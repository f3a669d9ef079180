import { useState } from 'react';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';

type Send = (text: string, done: (isSent: boolean) => void) => Promise<unknown>;

/** The comment that is being written. It stays in its box until it is stored. */
export function useCommentDraft(send: Send) {
  const [value, setValue] = useState('');
  const [sending, setSending] = useState(false);

  async function onSend() {
    if (!value || sending) return;
    setSending(true);
    await send(value, (isSent) => {
      if (isSent) setValue('');
      else alert(strings('yourCommentFailedToPost'));
    });
    setSending(false);
  }

  return { value, onChange: setValue, onSend, sending };
}
