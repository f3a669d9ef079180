import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  type ImagePickerAsset,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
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
  return { uri: photo.uri, name: nameOf(photo.uri), type: 'image/jpeg', size: new File(photo.uri).size };
}

const photosOf = ({ assets }: ImagePickerResult, options: PhotoOptions) =>
  Promise.all((assets ?? []).map((asset) => compress(asset, options)));

export const pickers: Pickers = {
  pickPhotos: async ({ several = false, ...options } = {}) =>
    photosOf(await launchImageLibraryAsync({ mediaTypes: 'images', allowsMultipleSelection: several }), options),
  async takePhoto(options = {}) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new CloudError('denied');
    return photosOf(await launchCameraAsync({ mediaTypes: 'images' }), options);
  },
  async pickVideo() {
    const { assets } = await launchImageLibraryAsync({ mediaTypes: 'videos' });
    return (assets ?? []).map(({ uri, mimeType = 'video/mp4', fileSize }) => ({
      uri,
      name: nameOf(uri),
      type: mimeType,
      size: fileSize,
    }));
  },
  async pickDocuments({ types = ['*/*'], several = false } = {}) {
    const { assets } = await getDocumentAsync({ type: [...types], multiple: several });
    return (assets ?? []).map(({ uri, name, mimeType = 'application/octet-stream', size }) => ({
      uri,
      name,
      type: mimeType,
      size,
    }));
  },
};
