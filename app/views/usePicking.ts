import { useRef } from 'react';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { withPatience } from '@/platform/cloud/patience';
import type { PhotoOptions, PickedFile } from '@/platform/pickers';
import type { RunningExam } from './exam/types';
import { chooseDocument, choosePhotos, photograph } from './pickFiles';
import { useLostPhoto } from './useLostPhoto';

const LARGEST = 25 * 1024 * 1024;
const [FILES, PHOTOS] = AttachButtons;

/** Title and text of the alert about a file of more than 25 MB. */
type TooLarge = () => readonly [title: string, text: string];
const tooLarge: TooLarge = () => [strings('theFileYouSelectedIsTooLarge'), `${strings('maximumFileIs')} 25 MB`];

async function chooseSmallDocument(say: TooLarge): Promise<readonly PickedFile[]> {
  const files = await chooseDocument();
  if (files.every(({ size = 0 }) => size <= LARGEST)) return files;
  alert(...say());
  return [];
}

export type AttachKind = (typeof AttachButtons)[number];

/** Opens the picker for "Files", "Photos" or "Camera". Documents may have up to 25 MB. */
export function chooseFiles({ key }: { readonly key: number }, photos?: PhotoOptions, camera = photos, say = tooLarge) {
  if (key === FILES.key) return chooseSmallDocument(say);
  return key === PHOTOS.key ? choosePhotos(photos) : photograph(camera);
}

/**
 * Like `chooseFiles`, for an answer of a work that may be handed in the next moment: its page is covered until large
 * photos are ready. `field` is where the files go: see `useLostPhoto`.
 */
export function useAnswerPicking(
  field: string,
  add: (files: readonly PickedFile[]) => unknown,
  { isOver, uploadStatus }: Pick<RunningExam, 'isOver' | 'uploadStatus'>,
  choose: (kind: AttachKind, onChosen: () => void) => Promise<readonly PickedFile[]>,
) {
  const following = useLostPhoto(field, add);
  return async function attach(kind: AttachKind) {
    try {
      const files = await following(choose(kind, () => uploadStatus(!isOver())));
      if (files.length) add(files);
    } finally {
      uploadStatus(false);
    }
  };
}

/** Like `chooseFiles`, for a page that can be used meanwhile. `field` is where the files go: see `useLostPhoto`. */
export function usePicking(field: string, add: (files: readonly PickedFile[]) => void) {
  const picking = useRef<Promise<void>>(undefined);
  const following = useLostPhoto(field, add);
  return {
    attach(kind: AttachKind) {
      picking.current = following(chooseFiles(kind)).then((files) => {
        if (files.length) add(files);
      });
    },
    /** Waits for large photos to be reduced, but not for ever: old browsers don't tell that a picker was closed. */
    whenPicked: () => withPatience(Promise.resolve(picking.current), () => {}, 5000),
  };
}
