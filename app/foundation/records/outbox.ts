import type { PickedFile } from '@/platform/pickers/types';
import type { DiscussionFile, DiscussionPost, PickedAttachment } from './discussion';

export type Picked = PickedAttachment | PickedFile;

/** A picked file on its way to the school. Key and name are made once, so that a second try doubles nothing. */
export type SentFile<File extends Picked = Picked> = File & {
  readonly key: string;
  readonly storedAs: string;
  /** From when it is there. */
  readonly downloadUrl?: string;
};

/**
 * What a person did and the school does not have yet: a message, a post, homework.
 * - `going`: it goes out now
 * - `waiting`: it could not, and goes out by itself when there is a line
 * - `refused`: the school did not take it, so it is back where it was written
 * - `sent`: the school has it, and the page is about to show that
 */
export interface Act<What = unknown, File extends Picked = Picked> {
  /** A message or post gets it as its key. */
  readonly id: string;
  readonly uid: string;
  readonly kind: string;
  /** The key of what it belongs to: the other person of a chat, the class, the work. */
  readonly place: string;
  readonly at: Date;
  readonly text?: string;
  readonly files: readonly SentFile<File>[];
  readonly what: What;
  readonly state: 'going' | 'waiting' | 'refused' | 'sent';
  /** Only these files were refused: the school has all else. */
  readonly isRest?: boolean;
}

/** An entry of a page's list. The school may not have it yet. */
export type Listed<Entry> = Entry & { readonly notSentYet?: boolean };

/** One's own post has its files with it until the school has it. */
export interface ListedPost extends Listed<DiscussionPost> {
  readonly ownFiles?: readonly DiscussionFile[];
}
