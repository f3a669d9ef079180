import { fetch } from 'expo/fetch';
import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { withDownloads } from './download';
import type { Disk } from './types';

export type * from './types';

const locate = (path: string): [Directory, ...string[]] => {
  const [root, ...names] = path.split('/');
  return [root === 'cache' ? Paths.cache : Paths.document, ...names];
};
const fileAt = (path: string) => new File(...locate(path));

/** Some players want a path without its scheme, and it comes back so. */
const fileOf = (address: string) => new File(address.replace(/^\//, 'file:///'));

const find = (place: string) => (/^(\/|file:)/.test(place) ? fileOf(place) : fileAt(place));

function makeFolderOf(file: File) {
  file.parentDirectory.create({ intermediates: true, idempotent: true });
}

const disk: Disk = {
  async addressOf(path) {
    const file = fileAt(path);
    return file.exists ? file.uri : null;
  },
  async sizeOf(place) {
    const file = find(place);
    return file.exists ? file.size : 0;
  },
  read: (address) => fileOf(address).bytes(),
  async readPart(address, begin, end) {
    const handle = fileOf(address).open(FileMode.ReadOnly);
    try {
      handle.offset = begin;
      return handle.readBytes(end - begin);
    } finally {
      handle.close();
    }
  },
  async list(folder) {
    const directory = new Directory(...locate(folder));
    return directory.exists ? directory.list().map(({ name }) => name) : [];
  },
  async copy(address, path) {
    const file = fileAt(path);
    makeFolderOf(file);
    await fileOf(address).copy(file, { overwrite: true });
    return file.uri;
  },
  rename: (path, newPath) => fileAt(path).move(fileAt(newPath), { overwrite: true }),
  async remove(place) {
    const { uri } = find(place);
    const { exists, isDirectory } = Paths.info(uri);
    if (exists) (isDirectory ? new Directory(uri) : new File(uri)).delete();
  },
  async append(path) {
    const file = fileAt(path);
    makeFolderOf(file);
    if (!file.exists) file.create();
    const handle = file.open(FileMode.Append);
    return { write: (bytes) => handle.writeBytes(bytes), close: async () => handle.close() };
  },
};

export const files = withDownloads(disk, fetch);
