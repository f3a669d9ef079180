import type { PickedAttachment, SendResult } from '@/foundation/records';
import { attachmentsOf, choosePhotos, photograph } from '../pickFiles';
import { type DraftProps, useDraft } from '../useDraft';

export interface MessageDraftProps extends DraftProps {
  send: (text: string, photos: readonly PickedAttachment[]) => Promise<SendResult>;
}

/** The text and files of a new message. */
export function useMessageDraft({ send, ...refused }: MessageDraftProps) {
  const { draft, latest, change, result, sendAtOnce } = useDraft(refused);
  return {
    chatText: draft.text,
    setChatText: (text: string) => change({ text }),
    selectedPhotos: draft.files,
    result,
    onSendChat: () => sendAtOnce(({ text, files }) => send(text, files)),
    async onPhoto() {
      const photos = await choosePhotos();
      if (photos.length) change({ files: attachmentsOf('image', photos) });
    },
    async onCamera() {
      const photos = await photograph();
      const { files } = latest.current;
      change({ files: [...files, ...attachmentsOf('image', photos, files)] });
    },
    onRemoveSelectedImage: ({ uri }: PickedAttachment) =>
      change({ files: latest.current.files.filter((photo) => photo.uri !== uri) }),
  };
}
