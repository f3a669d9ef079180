/*
 * Keeps the text and pictures of a message until it is sent, on top of the draft that `useDraft`
 * holds. The handlers pass `change` only the field they alter. Sending goes through `sendAtOnce`,
 * which hands over the text and files for `send`.
 */
import type { PickedAttachment, SendResult } from '@/foundation/records';
import type { PickedFile } from '@/platform/pickers';
import { attachmentsOf, choosePhotos, photograph } from '../pickFiles';
import { type DraftProps, useDraft } from '../useDraft';
import { useLostPhoto } from '../useLostPhoto';

export interface MessageDraftProps extends DraftProps {
  send: (text: string, photos: readonly PickedAttachment[]) => Promise<SendResult>;
}

/** The text and files of a new message. */
export function useMessageDraft({ send, ...refused }: MessageDraftProps) {
  const { draft, latest, change, result, sendAtOnce } = useDraft(refused);
  const following = useLostPhoto(refused.device.id, add);
  function add(photos: readonly PickedFile[]) {
    // Read from `latest`, since this runs after a picker or camera was open, and `draft` of that
    // older render could lack files added since.
    const { files } = latest.current;
    change({ files: [...files, ...attachmentsOf('image', photos, files)] });
  }
  return {
    chatText: draft.text,
    setChatText: (text: string) => change({ text }),
    selectedPhotos: draft.files,
    result,
    onSendChat: () => sendAtOnce(({ text, files }) => send(text, files)),
    async onPhoto() {
      const photos = await following(choosePhotos());
      // A new choice replaces all files, while a camera photo joins them. An empty choice leaves
      // the draft alone.
      if (photos.length) change({ files: attachmentsOf('image', photos) });
    },
    async onCamera() {
      add(await following(photograph()));
    },
    onRemoveSelectedImage: ({ uri }: PickedAttachment) =>
      change({ files: latest.current.files.filter((photo) => photo.uri !== uri) }),
  };
}
