import { useState } from 'react';
import type { Draft, PickedAttachment, SendResult } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { useIsMounted } from '@/ui/useIsMounted';
import { attachmentsOf, choosePhotos, photograph } from '../pickFiles';

interface Props {
  /** What could not be sent when the room was open last. */
  first?: Draft;
  send: (text: string, photos: readonly PickedAttachment[]) => Promise<SendResult>;
  /** Is given what failed after the room was closed. */
  onUnsent: (rest: Draft) => void;
}

/** The message that is being written. */
export function useMessageDraft({ first, send, onUnsent }: Props) {
  const [chatText, setChatText] = useState(first?.text ?? '');
  const [selectedPhotos, setSelectedPhotos] = useState(first?.files ?? []);
  const [result, setResult] = useState<SendResult>();
  const isOpen = useIsMounted();

  /** The field is free for the next message at once. What does not go out comes back before what was written since. */
  async function deliver(text: string, photos: readonly PickedAttachment[]) {
    setResult(undefined);
    const outcome = await send(text, photos);
    const rest = outcome.sent
      ? { text: '', files: photos.filter(({ filename }) => outcome.failedFiles.includes(filename)) }
      : { text, files: photos };
    if (!rest.text && !rest.files.length) return;
    if (!isOpen.current) return onUnsent(rest);
    setResult(outcome);
    setChatText((since) => [rest.text, since].filter(Boolean).join(' '));
    setSelectedPhotos((since) => [...rest.files, ...since]);
  }

  return {
    chatText,
    setChatText,
    selectedPhotos,
    result,
    onSendChat() {
      if (!chatText && !selectedPhotos.length) return;
      setChatText('');
      setSelectedPhotos([]);
      void deliver(chatText, selectedPhotos);
    },
    onSayHi: () => deliver(strings('hello'), []),
    async onPhoto() {
      const photos = await choosePhotos();
      if (photos.length) setSelectedPhotos(attachmentsOf('image', photos));
    },
    async onCamera() {
      const photos = await photograph();
      setSelectedPhotos((before) => [...before, ...attachmentsOf('image', photos, before)]);
    },
    onRemoveSelectedImage: ({ uri }: PickedAttachment) =>
      setSelectedPhotos((before) => before.filter((photo) => photo.uri !== uri)),
  };
}

export type MessageDraft = ReturnType<typeof useMessageDraft>;
