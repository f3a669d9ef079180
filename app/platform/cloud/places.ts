import type { Write } from './types';

/** The last key of a path. */
export const idOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** A path with an empty key leads nowhere: it reads as missing and refuses writes. */
export const hasEmptyKey = (path: string) => path.split('/').includes('');

/** The path of the document that a write is for. */
export const placeOf = (write: Write) =>
  ('set' in write ? write.set : 'update' in write ? write.update : write.delete).$ref;
