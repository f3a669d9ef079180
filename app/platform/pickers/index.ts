import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  getCameraPermissionsAsync,
  getPendingResultAsync,
  type ImagePickerAsset,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  VideoExportPreset,
} from 'expo-image-picker';
import { CloudError } from '../cloud/types';
import { fit } from './fit';
import type { PhotoOptions, PickedFile, Pickers } from './types';

export type * from './types';

const nameOf = (uri: string) => decodeURIComponent(uri.split('/').pop() ?? '');

async function compress({ uri, width, height }: ImagePickerAsset, options: PhotoOptions): Promise<PickedFile> {
  const picture = await ImageManipulator.manipulate(uri)
    .resize(fit(width, height, options))
    .renderAsync();
  const photo = await picture.saveAsync({ compress: options.quality ?? 1, format: SaveFormat.JPEG });
  picture.release();
  return { uri: photo.uri, name: nameOf(photo.uri), type: 'image/jpeg', size: new File(photo.uri).size };
}

/** One after another: phones lack the memory for many large pictures at once. */
async function photosOf(picking: Promise<ImagePickerResult>, options: PhotoOptions) {
  const fitting: PickedFile[] = [];
  const { assets } = await picking;
  if (assets?.length) options.onChosen?.();
  for (const asset of assets ?? []) fitting.push(await compress(asset, options));
  return fitting;
}

async function documents(types: readonly string[], multiple: boolean): Promise<PickedFile[]> {
  const { assets } = await getDocumentAsync({ type: [...types], multiple });
  return (assets ?? []).map(({ uri, name, mimeType = 'application/octet-stream', size }) => ({
    uri,
    name,
    type: mimeType,
    size,
  }));
}

const library = (several: boolean) =>
  launchImageLibraryAsync({ mediaTypes: 'images', allowsMultipleSelection: several });

/** As small as photos for a message. */
const LOST = { quality: 0.5, maxWidth: 1920, maxHeight: 1080 };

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
  pickPhoto: async (options = {}) => (await photosOf(library(false), options))[0] ?? null,
  pickPhotos: (options = {}) => photosOf(library(true), options),
  mayPhotograph: async (ask) => (await (ask ? requestCameraPermissionsAsync() : getCameraPermissionsAsync())).granted,
  async takePhoto(options = {}) {
    if (!(await mayPhotograph(true))) throw new CloudError('denied');
    return (await photosOf(launchCameraAsync({ mediaTypes: 'images' }), options))[0] ?? null;
  },
  async lostPhotos() {
    const result = await getPendingResultAsync();
    return result && 'assets' in result ? photosOf(Promise.resolve(result), LOST) : [];
  },
  async pickVideo() {
    // An iPhone's own films are HEVC, which many browsers and older phones can't play.
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: 'videos',
      videoExportPreset: VideoExportPreset.H264_1280x720,
    });
    const video = assets?.[0];
    return video
      ? { uri: video.uri, name: nameOf(video.uri), type: video.mimeType ?? 'video/mp4', size: video.fileSize }
      : null;
  },
  pickDocument: async (types = ['*/*']) => (await documents(types, false))[0] ?? null,
  pickDocuments: (types = ['*/*']) => documents(types, true),
};
