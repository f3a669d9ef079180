import { pickPhotos } from './index';

/** Pictures that the phone holds in its memory at full size. */
let mockHeld = 0;
let mockMost = 0;
jest.mock('expo-document-picker', () => ({}));
jest.mock('expo-file-system', () => ({ File: class {} }));
jest.mock('expo-image-picker', () => ({
  VideoExportPreset: {},
  launchImageLibraryAsync: async () => ({
    assets: Array.from({ length: 20 }, (_, at) => ({ uri: `file:///photos/${at}.heic`, width: 4032, height: 3024 })),
  }),
}));
jest.mock('expo-image-manipulator', () => ({
  SaveFormat: {},
  ImageManipulator: {
    manipulate(uri: string) {
      mockMost = Math.max(mockMost, ++mockHeld);
      const picture = { saveAsync: async () => ({ uri: uri.replace('heic', 'jpg') }), release: () => mockHeld-- };
      return { resize: () => ({ renderAsync: async () => picture }) };
    },
  },
}));

test('twenty photos are reduced one after another, in their order', async () => {
  const photos = await pickPhotos();
  expect(photos.map(({ name }) => name)).toEqual(Array.from({ length: 20 }, (_, at) => `${at}.jpg`));
  expect([mockMost, mockHeld]).toEqual([1, 0]);
});
