import { logFailure } from '@/foundation/log';
import { photoPath } from '@/foundation/storedNames';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { getImageSize } from '@/platform/imageSize';
import { pickPhoto, type PhotoOptions } from '@/platform/pickers';
import { once } from '../base/actions';

export interface PhotoStore {
  /** The chosen photo is being uploaded. */
  loadingChangePhoto: boolean;
}

/** Lets a person choose a photo and stores it in their profile. `done` gets its address. */
export async function changePhoto(
  store: PhotoStore,
  profile: DocumentRef<unknown>,
  size: PhotoOptions,
  done: (fileUrl: string) => void,
): Promise<void> {
  await once(store, 'loadingChangePhoto', async (isCurrent) => {
    // Nothing is uploaded yet, so the page is not busy.
    store.loadingChangePhoto = false;
    const photo = await pickPhoto({ quality: 0.5, ...size });
    if (!photo || !isCurrent()) return;
    // A file that this device can't draw would leave the profile without a face.
    if (!(await getImageSize(photo.uri).catch(() => null))) return alert(strings('wentWrong'));
    store.loadingChangePhoto = true;
    const fileUrl = await cloud.files.upload(photoPath(photo.uri), photo);
    await cloud.write({ update: profile, fields: { fileUrl } });
    if (isCurrent()) done(fileUrl);
  }).catch((error) => logFailure('photo', error));
}
