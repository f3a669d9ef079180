/*
 * Carries out the app's file operations at once with Node's synchronous calls, on the paths behind
 * `file:` addresses. Files and folders share one base class that holds an address and looks at the
 * disk anew for each question, so nothing is cached. Errors of the disk go to the caller. The same
 * module set also copies built-in assets into the cache and registers fonts.
 */
import * as disk from 'node:fs';
import { basename, join } from 'node:path';
import type { Device } from '../Device';
import type { Acts } from '../engine';
import { builtIn, pathOf } from '../resources';
import { addFont } from '../textSize';
import { EventEmitter } from './events';

interface Options {
  readonly overwrite?: boolean;
  readonly intermediates?: boolean;
  readonly idempotent?: boolean;
}

/** Files and folders, in a folder of this machine. */
export function fileModules(device: Device): Record<string, Acts> {
  class Entry extends EventEmitter {
    constructor(public uri: string) {
      super();
      // A wrong address is noted as a failure of the app, but the object is still made.
      if (!uri.startsWith('file:///')) device.fail(`“${uri}” is no address of a file`);
    }
    validatePath() {}
    get exists() {
      return disk.existsSync(pathOf(this.uri));
    }
    get size() {
      return disk.statSync(pathOf(this.uri)).size;
    }
    delete() {
      // Removes a folder with all that is in it. Without `force`, a missing entry throws.
      disk.rmSync(pathOf(this.uri), { recursive: true });
    }
    /**
     * Hands the place back only if it may be written, so the check runs before the copy or move
     * touches the disk.
     */
    private free(place: string, options?: Options) {
      if (disk.existsSync(place) && !options?.overwrite) throw new Error(`${place} is there already`);
      return place;
    }
    async copy(to: Entry, options?: Options) {
      disk.copyFileSync(pathOf(this.uri), this.free(pathOf(to.uri), options));
    }
    async move(to: Entry, options?: Options) {
      disk.renameSync(pathOf(this.uri), this.free(pathOf(to.uri), options));
      // The object follows the file to its new place; after `copy` it still stands for the old
      // one.
      this.uri = to.uri;
    }
  }

  class FileSystemFile extends Entry {
    create() {
      disk.writeFileSync(pathOf(this.uri), '');
    }
    bytes() {
      return disk.readFileSync(pathOf(this.uri));
    }
    open(mode: string) {
      // Node calls the mode for appending `a`; other modes are passed on as they are.
      return new FileSystemFileHandle(pathOf(this.uri), mode === 'wa' ? 'a' : mode);
    }
  }

  class FileSystemFileHandle extends EventEmitter {
    offset = 0;
    private readonly file: number;
    constructor(path: string, mode: string) {
      super();
      this.file = disk.openSync(path, mode);
    }
    readBytes(length: number) {
      const bytes = Buffer.alloc(length);
      // Near the end of the file fewer bytes arrive than were asked for, and the rest of the
      // buffer is cut off: with 10 bytes left, 64 asked for give 10.
      return bytes.subarray(0, disk.readSync(this.file, bytes, 0, length, this.offset));
    }
    writeBytes(bytes: Uint8Array) {
      disk.writeSync(this.file, bytes);
    }
    close() {
      disk.closeSync(this.file);
    }
  }

  class FileSystemDirectory extends Entry {
    create({ intermediates, idempotent }: Options = {}) {
      // With `idempotent` an existing folder is left alone. Otherwise `mkdirSync` throws for it,
      // unless `intermediates` makes the call recursive.
      if (!idempotent || !this.exists) disk.mkdirSync(pathOf(this.uri), { recursive: intermediates });
    }
  }

  return {
    FileSystem: {
      documentDirectory: `file://${device.disk}/files/`,
      cacheDirectory: `file://${device.disk}/cache/`,
      info(uri: string) {
        // Without this option a missing file would throw. Here it gives `exists: false` and
        // `isDirectory: null`.
        const found = disk.statSync(pathOf(uri), { throwIfNoEntry: false });
        return { exists: !!found, isDirectory: found?.isDirectory() ?? null };
      },
      FileSystemFile,
      FileSystemFileHandle,
      FileSystemDirectory,
    },
    ExpoAsset: {
      downloadAsync(uri: string, _hash: string, type: string) {
        // The name comes from the address and the type, so `logo` and `png` become `logo.png`, and
        // a repeated download writes over the same copy.
        const copy = join(device.disk, 'cache', `${basename(uri)}.${type}`);
        disk.copyFileSync(builtIn(device.app, uri), copy);
        return `file://${copy}`;
      },
    },
    ExpoFontLoader: {
      getLoadedFonts: () => [],
      loadAsync: (name: string, uri: string) => addFont(name, pathOf(uri)),
    },
  };
}
