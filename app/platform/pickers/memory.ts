import type { PickedFile, Pickers } from './types';

export type * from './types';

let next: readonly PickedFile[] = [];

/** What the person takes the next time that a picker opens. Otherwise they close it. */
export const willPick = (...files: readonly PickedFile[]) => void (next = files);

async function take() {
  const chosen = next;
  next = [];
  return chosen;
}

export const pickers: Pickers = { pickPhotos: take, takePhoto: take, pickVideo: take, pickDocuments: take };
