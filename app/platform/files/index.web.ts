import { blobs } from './blobs';
import { withDownloads } from './download';
import type { Disk } from './types';

export type * from './types';

/** The addresses that were handed out, by path. */
const addresses = new Map<string, string>();

/** Opened at an address of the app, a stranger's page could do all that the app can. */
const harmless = (type: string) => (/^(text\/html|application\/xhtml)/i.test(type) ? 'text/plain' : type);

async function put(path: string, file: Blob) {
  await blobs.put(path, file);
  forget(path);
}

function forget(place: string) {
  for (const [path, address] of addresses) {
    if (path !== place && !path.startsWith(`${place}/`)) continue;
    URL.revokeObjectURL(address);
    addresses.delete(path);
  }
}

async function addressOf(path: string): Promise<string | null> {
  const known = addresses.get(path);
  if (known) return known;
  const file = await blobs.get(path);
  if (!file) return null;
  const address = URL.createObjectURL(file);
  addresses.set(path, address);
  return address;
}

/** What is named by its address, if not by its path. */
const pathOf = (place: string) => [...addresses].find(([, address]) => address === place)?.[0] ?? place;

const read = async (address: string) => (await fetch(address)).blob();

const disk: Disk = {
  addressOf,
  sizeOf: async (place) => (await blobs.get(pathOf(place)))?.size ?? 0,
  read: async (address) => new Uint8Array(await (await read(address)).arrayBuffer()),
  readPart: async (address, begin, end) => new Uint8Array(await (await read(address)).slice(begin, end).arrayBuffer()),
  list: async (folder) => (await blobs.paths(folder)).map((path) => path.slice(folder.length + 1)),
  async copy(address, path) {
    const file = await read(address);
    await put(path, file.slice(0, file.size, harmless(file.type)));
    return (await addressOf(path)) ?? address;
  },
  async rename(path, newPath) {
    const file = await blobs.get(path);
    if (!file) throw new Error('There is no such file.');
    await put(newPath, file);
    await disk.remove(path);
  },
  async remove(place) {
    const path = pathOf(place);
    await blobs.remove(path);
    forget(path);
  },
  async append(path, type) {
    const parts: BlobPart[] = [(await blobs.get(path)) ?? new Blob()];
    return {
      // A blob leaves the page's memory; the bytes of a film would fill it.
      write: (bytes) => void parts.push(new Blob([bytes])),
      close: () => put(path, new Blob(parts, { type: harmless(type) })),
    };
  },
};

export const files = withDownloads(disk, (address, request) => fetch(address, request));
