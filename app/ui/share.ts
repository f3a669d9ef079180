import { logFailure } from '@/foundation/log';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { sharing } from '@/platform/sharing';

const unshared = (error: unknown) => logFailure('share', error);

/** Offers a file of this device to other apps and folders. */
export const shareToFiles = (path: string, title: string): Promise<void> =>
  sharing.shareFile(path, title).catch(unshared);

/** Offers a text to other apps. */
export const shareToMessage = (title: string, message: string): Promise<void> =>
  sharing.shareText(title, message).then((outcome) => {
    if (outcome === 'copied') alert(strings('textCopied'));
  }, unshared);
