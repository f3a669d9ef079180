import { useRef } from 'react';
import type { PickedAttachment, SendResult } from '@/foundation/records';
import { attachmentsOf, chooseDocuments, choosePhotos, chooseVideo, photograph } from '../pickFiles';
import { type DraftProps, useDraft } from '../useDraft';
import { useLostPhoto } from '../useLostPhoto';
import { useVoiceNote } from './useVoiceNote';

type Files = readonly PickedAttachment[];

interface Props extends DraftProps {
  send: (text: string, files: Files) => Promise<SendResult>;
}

/** In the order in which they are sent. */
const KINDS = ['application', 'image', 'video', 'audio'] as const;
type Kind = (typeof KINDS)[number];
const ofKind = (files: Files, kind: Kind): Files => files.filter(({ type }) => type === kind);

/** The text and files of a new post. */
export function usePostDraft({ send, ...refused }: Props) {
  const { draft, latest, change, sending, result, sendAndWait } = useDraft(refused);
  const { text, files } = draft;
  /** Large photos take a moment until they are reduced. */
  const picking = useRef<Promise<void>>(undefined);

  /** New files replace those of the same kind. */
  const replace = (kind: Kind, added: Files) =>
    change({ files: KINDS.flatMap((each) => (each === kind ? added : ofKind(latest.current.files, each))) });
  const [recordedVoice = null] = ofKind(files, 'audio');
  const { finish, ...voice } = useVoiceNote(recordedVoice, (note) => replace('audio', note ? [note] : []));

  const following = useLostPhoto(refused.device.id, (photos) =>
    replace('image', attachmentsOf('image', photos, latest.current.files)),
  );
  function pick(kind: Exclude<Kind, 'audio'>, choosing: ReturnType<typeof choosePhotos>) {
    const others = latest.current.files.filter(({ type }) => type !== kind);
    picking.current = following(choosing).then((chosen) => {
      if (chosen.length) replace(kind, attachmentsOf(kind, chosen, others));
    });
    return picking.current;
  }

  /** Sends the post and ends a running recording. Returns whether the page can close. */
  async function post(): Promise<boolean> {
    await Promise.all([picking.current, finish()]);
    const { text, files } = latest.current;
    if (!text.trim() && !files.length) return false;
    const isGone = await sendAndWait((sent) => send(sent.text, sent.files));
    // Meanwhile the person may have written something else.
    return isGone && !latest.current.text && !latest.current.files.length;
  }

  return {
    discussion: text,
    setDiscussion: (written: string) => change({ text: written }),
    selectedFiles: ofKind(files, 'application'),
    selectedPhotos: ofKind(files, 'image'),
    selectedVideo: ofKind(files, 'video'),
    recordedVoice,
    posting: sending,
    result,
    ...voice,
    onDocument: () => pick('application', chooseDocuments()),
    onCamera: () => pick('image', photograph()),
    onPhoto: () => pick('image', choosePhotos()),
    onVideo: () => pick('video', chooseVideo()),
    onRemove: (file: PickedAttachment) => change({ files: latest.current.files.filter((other) => other !== file) }),
    post,
  };
}

export type PostDraft = ReturnType<typeof usePostDraft>;
