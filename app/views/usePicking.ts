import { useRef } from 'react';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { withPatience } from '@/platform/cloud/patience';
import type { PhotoOptions, PickedFile } from '@/platform/pickers';
import { chooseDocument, choosePhotos, photograph } from './pickFiles';

const LARGEST = 25 * 1024 * 1024;
const [FILES, PHOTOS] = AttachButtons;

/** Title and text for who chose a file above 25 MB. */
type TooLarge = () => readonly [title: string, text: string];
const tooLarge: TooLarge = () => [strings('theFileYouSelectedIsTooLarge'), `${strings('maximumFileIs')} 25 MB`];

async function chooseSmallDocument(say: TooLarge): Promise<readonly PickedFile[]> {
  const files = await chooseDocument();
  if (files.every(({ size = 0 }) => size <= LARGEST)) return files;
  alert(...say());
  return [];
}

export type AttachKind = (typeof AttachButtons)[number];

/** What a person chooses after one of "Files, Photos, Camera". Documents may have up to 25 MB. */
export function chooseFiles({ key }: AttachKind, photos?: PhotoOptions, camera = photos, say = tooLarge) {
  if (key === FILES.key) return chooseSmallDocument(say);
  return key === PHOTOS.key ? choosePhotos(photos) : photograph(camera);
}

/** The same for a page that goes on meanwhile. */
export function usePicking(
  add: (files: readonly PickedFile[]) => void,
  choose = (kind: AttachKind) => chooseFiles(kind),
) {
  const picking = useRef<Promise<void>>(undefined);
  return {
    attach(kind: AttachKind) {
      picking.current = choose(kind).then((files) => {
        if (files.length) add(files);
      });
    },
    /** Large photos take a moment until they are made small. Old browsers don't tell that somebody chose nothing. */
    whenPicked: () => withPatience(Promise.resolve(picking.current), () => {}, 5000),
  };
}
