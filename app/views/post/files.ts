import type { DiscussionFile } from '@/foundation/records';

/** The field for the name depends on who wrote the post. */
export const nameOf = ({ filename, fileName }: DiscussionFile) => filename ?? fileName ?? '';

/** The files of a post by their kind. Other kinds are not shown. */
export interface PostFiles {
  readonly images: readonly DiscussionFile[];
  readonly videos: readonly DiscussionFile[];
  readonly audios: readonly DiscussionFile[];
  readonly documents: readonly DiscussionFile[];
}

export function sortFiles(files: readonly DiscussionFile[]): PostFiles {
  const ofType = (kind: string) => files.filter(({ type }) => type === kind);
  return {
    images: ofType('image'),
    videos: ofType('video'),
    audios: ofType('audio'),
    documents: ofType('application'),
  };
}
