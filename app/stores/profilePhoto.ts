import { logFailure } from '@/foundation/log';
import { photoPath } from '@/foundation/storedNames';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { getImageSize } from '@/platform/imageSize';
import { pickPhoto, type PhotoOptions } from '@/platform/pickers';
import { once } from './actions';

export interface PhotoStore {
  /** The photo that was chosen is on its way. */
  loadingChangePhoto: boolean;
}

/** Lets a person choose a photo, and keeps it in their profile. `done` gets its address. */
export async function changePhoto(
  store: PhotoStore,
  profile: DocumentRef<unknown>,
  size: PhotoOptions,
  done: (fileUrl: string) => void,
): Promise<void> {
  await once(store, 'loadingChangePhoto', async (isCurrent) => {
    // Nothing is on its way while they choose.
    store.loadingChangePhoto = false;
    const photo = await pickPhoto({ quality: 0.5, ...size });
    if (!photo || !isCurrent()) return;
    // Nobody would see a face in a file that is no picture, or of a kind that this device can't draw.
    if (!(await getImageSize(photo.uri).catch(() => null))) return alert(strings('wentWrong'));
    store.loadingChangePhoto = true;
    const fileUrl = await cloud.files.upload(photoPath(photo.uri), photo);
    await cloud.write({ update: profile, fields: { fileUrl } });
    if (isCurrent()) done(fileUrl);
  }).catch((error) => logFailure('photo', error));
}
