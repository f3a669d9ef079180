import { logFailure } from '@/foundation/log';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { sharing } from '@/platform/sharing';

const unshared = (error: unknown) => logFailure('share', error);

/** Shares a file of this device with other apps, or saves it. */
export const shareToFiles = (path: string, title: string): Promise<void> =>
  sharing.shareFile(path, title).catch(unshared);

/** Shares a text with other apps. */
export const shareToMessage = (title: string, message: string): Promise<void> =>
  sharing.shareText(title, message).then((outcome) => {
    if (outcome === 'copied') alert(strings('textCopied'));
  }, unshared);
