import { pageKeyMS } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { PickedAttachment, SendResult, StoredFile } from '@/foundation/records';
import { cloud } from '@/platform/cloud';

export interface Uploads<Picked, Stored> {
  readonly uploaded: readonly Stored[];
  /** These did not go up. */
  readonly failed: readonly Picked[];
}

/** How a sending ended that had nothing new to send. */
export const NOTHING_NEW: SendResult = { sent: false, failedFiles: [], unchanged: true };

/** Uploads one after another, in order. One that fails does not keep back the others. */
export async function uploadEach<Picked, Stored>(
  files: readonly Picked[],
  upload: (file: Picked) => Promise<Stored>,
): Promise<Uploads<Picked, Stored>> {
  const uploaded: Stored[] = [];
  const failed: Picked[] = [];
  for (const file of files) {
    try {
      uploaded.push(await upload(file));
    } catch (error) {
      logFailure('upload', error);
      failed.push(file);
    }
  }
  return { uploaded, failed };
}

type AttachmentUploads = Uploads<PickedAttachment, StoredFile>;

/** Uploads what goes with a post or a message, each file into the folder of its type. */
export const uploadAttachments = (
  attachments: readonly PickedAttachment[],
  folderOf: (type: string) => string,
): Promise<AttachmentUploads> =>
  uploadEach(attachments, async ({ uri, type, filename, fileSize, size, fileType }) => {
    const mediaType = [fileType, type].find((name) => name?.includes('/'));
    const downloadUrl = await cloud.files.upload(`${folderOf(type)}/${pageKeyMS()}${filename}`, {
      uri,
      type: mediaType,
    });
    return { fileName: filename, type, fileSize: fileSize ?? size, name: filename, downloadUrl };
  });

export const namesOf = ({ failed }: AttachmentUploads) => failed.map(({ filename }) => filename);

/** Whether anything is left to send. Without a text, a post or message whose files all failed says nothing. */
export const hasContent = (text: string, { uploaded, failed }: AttachmentUploads) =>
  uploaded.length > 0 || !failed.length || !!text.trim();
