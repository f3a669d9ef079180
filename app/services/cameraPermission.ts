import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { CloudError } from '@/platform/cloud';
import { openAppSettings } from '@/platform/links';
import { mayPhotograph } from '@/platform/pickers';

async function insist(isGranted: Promise<boolean>, onOpen: () => void): Promise<true> {
  if (await isGranted) return true;
  alert(strings('cameraRequiredToAttachPhotos'), undefined, [
    { text: strings('cancel'), style: 'cancel' },
    { text: `${strings('open')} Setting`, onPress: onOpen },
  ]);
  throw new CloudError('denied');
}

/** For exams whose answers may be photos. Tells people who refuse what the camera is for, and fails. */
export const requestCameraPermission = () => insist(mayPhotograph(true), () => void openAppSettings());

/** Like `requestCameraPermission`, but does not ask people who have not been asked yet. */
export const checkCameraPermission = () =>
  insist(mayPhotograph(false), () => void requestCameraPermission().catch(() => {}));
