/*
 * Answers the app's requests for photos, camera shots and documents with the files named in
 * `device.choices`. Each request copies the chosen file into a new file of the device, describes
 * that copy, and hands the description to `windows.choose` with a label for the window. The image
 * manipulator starts from an address instead of a choice, but its result is a new copy too.
 */
import { copyFileSync, statSync } from 'node:fs';
import { basename, extname } from 'node:path';
import type { Device } from '../Device';
import type { Acts } from '../engine';
import { pathOf } from '../resources';
import { EventEmitter } from './events';

const TYPES: Record<string, string> = { '.jpg': 'image/jpeg', '.mp4': 'video/mp4', '.pdf': 'application/pdf' };

/** Photos and files that people choose or take. */
export function pickerModules(device: Device): Record<string, Acts> {
  // `choices` is fetched once, but its fields are read on each request. A test may change a field
  // at any time; another object put in its place would go unnoticed here.
  const { choices, permission, windows } = device;

  /** What the app gets of a file that somebody chose: a copy. */
  function chosen(file?: string) {
    // With no file set, the person counts as having closed the picker.
    if (!file) return { canceled: true, assets: null };
    const name = basename(file);
    const copy = device.newFile(name);
    copyFileSync(file, copy);
    // An ending outside `TYPES`, or one in capitals such as '.JPG', leaves `mimeType` undefined.
    const about = { name, fileName: name, size: statSync(file).size, mimeType: TYPES[extname(file)] };
    return { canceled: false, assets: [{ ...about, uri: `file://${copy}`, type: 'image', width: 1600, height: 1200 }] };
  }

  /** A picture that is made smaller. Here it stays as it is. */
  class Context extends EventEmitter {
    constructor(private readonly uri: string) {
      super();
    }
    /**
     * Hands back the same object, so that calls can be chained up to `saveAsync`.
     */
    resize() {
      return this;
    }
    renderAsync() {
      return this;
    }
    saveAsync() {
      const file = device.newFile('photo.jpg');
      copyFileSync(pathOf(this.uri), file);
      return { uri: `file://${file}`, width: 1600, height: 1200 };
    }
  }

  return {
    ExpoImageManipulator: { Context, manipulate: (uri: string) => new Context(uri) },
    ExponentImagePicker: {
      launchImageLibraryAsync: () => windows.choose('the photo picker', chosen(choices.picture)),
      launchCameraAsync: () => windows.choose('the camera', chosen(choices.picture)),
      requestCameraPermissionsAsync: permission,
      getCameraPermissionsAsync: permission,
    },
    ExpoDocumentPicker: { getDocumentAsync: () => windows.choose('the file picker', chosen(choices.file)) },
    ExpoCamera: { requestCameraPermissionsAsync: permission, getCameraPermissionsAsync: permission },
  };
}
