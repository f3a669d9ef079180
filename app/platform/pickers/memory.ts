import type { PickedFile } from './types';

export type * from './types';

let next: readonly PickedFile[] = [];

/** The files that the person picks next time. Without any they close the picker. */
export const willPick = (...files: readonly PickedFile[]) => void (next = files);

async function pickPhotos() {
  const chosen = next;
  next = [];
  return chosen;
}
const pickPhoto = async () => (await pickPhotos())[0] ?? null;

let lost: readonly PickedFile[] = [];

/** The system has closed the app while this photo was taken. */
export const loseApp = (...photos: readonly PickedFile[]) => void (lost = photos);
export async function lostPhotos() {
  const photos = lost;
  lost = [];
  return photos;
}

export { pickPhoto, pickPhotos };
export { pickPhoto as takePhoto, pickPhoto as pickVideo, pickPhoto as pickDocument, pickPhotos as pickDocuments };

let isAllowed = true;

/** Whether the person lets the app use the camera. */
export const allowCamera = (allowed: boolean) => void (isAllowed = allowed);
export const mayPhotograph = async () => isAllowed;
