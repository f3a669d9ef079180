import { useRef } from 'react';
import { AttachButtons } from '@/foundation/tables/buttonTables';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { withPatience } from '@/platform/cloud/patience';
import type { PickedFile } from '@/platform/pickers';
import { chooseDocument, choosePhotos, photograph } from './pickFiles';

const LARGEST = 25 * 1024 * 1024;
const [FILES, PHOTOS] = AttachButtons;

async function chooseSmallDocument(): Promise<readonly PickedFile[]> {
  const files = await chooseDocument();
  if (files.every(({ size = 0 }) => size <= LARGEST)) return files;
  alert(strings('theFileYouSelectedIsTooLarge'), `${strings('maximumFileIs')} 25 MB`);
  return [];
}

/** Files for the menu "Files, Photos, Camera". Documents may have up to 25 MB. */
export function usePicking(add: (files: readonly PickedFile[]) => void) {
  const picking = useRef<Promise<void>>(undefined);
  return {
    attach({ key }: (typeof AttachButtons)[number]) {
      const choose = key === FILES.key ? chooseSmallDocument : key === PHOTOS.key ? choosePhotos : photograph;
      picking.current = choose().then((files) => {
        if (files.length) add(files);
      });
    },
    /** Large photos take a moment until they are made small. Old browsers don't tell that somebody chose nothing. */
    whenPicked: () => withPatience(Promise.resolve(picking.current), () => {}, 5000),
  };
}
