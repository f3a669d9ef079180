import { withDownloads } from './download';
import type { Disk, Files } from './types';

export type * from './types';

const ROOT = 'file:///device/';

/** The files of one device. */
export function createFiles(): Files {
  const kept = new Map<string, Uint8Array>();
  const addressOf = async (path: string) => (kept.has(path) ? ROOT + path : null);
  const read = async (address: string) => kept.get(address.replace(ROOT, '')) ?? new Uint8Array();
  const disk: Disk = {
    addressOf,
    sizeOf: async (place) => (await read(place)).length,
    read,
    readPart: async (address, begin, end) => (await read(address)).slice(begin, end),
    list: async (folder) =>
      [...kept.keys()].filter((path) => path.startsWith(`${folder}/`)).map((path) => path.slice(folder.length + 1)),
    async copy(address, path) {
      kept.set(path, kept.get(address.replace(ROOT, '')) ?? new Uint8Array());
      return ROOT + path;
    },
    async rename(path, newPath) {
      const file = kept.get(path);
      if (!file) throw new Error('There is no such file.');
      kept.set(newPath, file);
      kept.delete(path);
    },
    async remove(place) {
      const path = place.replace(ROOT, '');
      for (const each of [...kept.keys()]) if (each === path || each.startsWith(`${path}/`)) kept.delete(each);
    },
    async append(path) {
      const parts = [kept.get(path) ?? new Uint8Array()];
      return {
        write: (bytes) => void parts.push(bytes),
        close: async () => void kept.set(path, Buffer.concat(parts)),
      };
    },
  };
  return withDownloads(disk, (address, request) => fetch(address, request));
}

export const files = createFiles();
