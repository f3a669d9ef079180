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

/** For exams whose answers may be photos. Whoever refuses is told what it is for; this then fails. */
export const requestCameraPermission = () => insist(mayPhotograph(true), () => void openAppSettings());

/** The same without asking first. */
export const checkCameraPermission = () =>
  insist(mayPhotograph(false), () => void requestCameraPermission().catch(() => {}));
