import type { SendResult } from '@/foundation/records';
import { type DraftProps, useDraft } from './useDraft';

export interface CommentDraftProps extends DraftProps {
  send: (text: string) => Promise<SendResult>;
}

/** The text of a new comment. It stays in the field until it is sent, or waits for a connection. */
export function useCommentDraft({ send, ...refused }: CommentDraftProps) {
  const { draft, change, sending, sendAndWait } = useDraft(refused);
  return {
    value: draft.text,
    onChange: (text: string) => change({ text }),
    sending,
    onSend: () => (draft.text ? sendAndWait(({ text }) => send(text)) : undefined),
  };
}
