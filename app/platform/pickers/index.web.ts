import { finishFirst } from '../version';
import { fit } from './fit';
import type { PhotoOptions, PickedFile, Pickers } from './types';

export type * from './types';

const picked = (file: File): PickedFile => ({
  uri: URL.createObjectURL(file),
  name: file.name,
  type: file.type || 'application/octet-stream',
  size: file.size,
});

/** `camera` opens the camera of a phone. A computer offers its files instead. */
const choose = (accept: string, { several = false, camera = false } = {}): Promise<readonly File[]> =>
  new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple: several });
    if (camera) input.capture = 'environment';
    input.hidden = true;
    const finish = () => {
      resolve([...(input.files ?? [])]);
      input.remove();
    };
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    document.body.append(input);
    input.click();
  });

async function compress(file: File, options: PhotoOptions): Promise<PickedFile> {
  // A picture that this browser can't draw is sent as it is.
  const picture = await createImageBitmap(file).catch(() => null);
  if (!picture) return picked(file);
  const { width, height } = fit(picture.width, picture.height, options);
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) return picked(file);
  // JPEG has no transparency: clear parts would turn black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, width, height);
  pen.drawImage(picture, 0, 0, width, height);
  picture.close();
  const photo = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', options.quality));
  if (!photo || photo.size >= file.size) return picked(file);
  return picked(new File([photo], file.name.replace(/\.\w+$/, '') + '.jpg', { type: 'image/jpeg' }));
}

/** One after another: phones lack the memory for many large pictures at once. */
async function fittingPhotos(choosing: Promise<readonly File[]>, options: PhotoOptions) {
  const fitting: PickedFile[] = [];
  const files = await choosing;
  if (files.length) options.onChosen?.();
  for (const file of files) fitting.push(await compress(file, options));
  return fitting;
}

const photos = (choosing: Promise<readonly File[]>, options: PhotoOptions) =>
  finishFirst(fittingPhotos(choosing, options));
const first = async (files: Promise<readonly PickedFile[]>) => (await files)[0] ?? null;
const documents = async (types: readonly string[] = [], several = false) =>
  (await finishFirst(choose(types.join(), { several }))).map(picked);

export const {
  pickPhoto,
  pickPhotos,
  takePhoto,
  lostPhotos,
  mayPhotograph,
  pickVideo,
  pickDocument,
  pickDocuments,
}: Pickers = {
  pickPhoto: (options = {}) => first(photos(choose('image/*'), options)),
  pickPhotos: (options = {}) => photos(choose('image/*', { several: true }), options),
  lostPhotos: async () => [],
  takePhoto: (options = {}) => first(photos(choose('image/*', { camera: true }), options)),
  // Browsers ask for themselves when the camera opens.
  mayPhotograph: async () => true,
  pickVideo: () => first(documents(['video/*'])),
  pickDocument: (types) => first(documents(types)),
  pickDocuments: (types) => documents(types, true),
};
