import type { PickedFile } from './types';

export type * from './types';

let next: readonly PickedFile[] = [];

/** What the person takes the next time that a picker opens. Otherwise they close it. */
export const willPick = (...files: readonly PickedFile[]) => void (next = files);

async function pickPhotos() {
  const chosen = next;
  next = [];
  return chosen;
}
const pickPhoto = async () => (await pickPhotos())[0] ?? null;

export { pickPhoto, pickPhotos };
export { pickPhoto as takePhoto, pickPhoto as pickVideo, pickPhoto as pickDocument, pickPhotos as pickDocuments };

let isAllowed = true;

/** Whether the person lets the app use the camera. */
export const allowCamera = (allowed: boolean) => void (isAllowed = allowed);
export const mayPhotograph = async () => isAllowed;
