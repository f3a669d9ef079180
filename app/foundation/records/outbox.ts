import type { PickedFile } from '@/platform/pickers/types';
import type { DiscussionFile, DiscussionPost, PickedAttachment } from './discussion';

export type Picked = PickedAttachment | PickedFile;

/** A picked file of which the device keeps a copy. */
export type KeptFile<File extends Picked = Picked> = File & { readonly key: string };

/** A picked file on its way to the school. Key and name are made only once, so that a second try makes no copy. */
export type SentFile<File extends Picked = Picked> = KeptFile<File> & {
  readonly storedAs: string;
  /** Set once the file is uploaded. */
  readonly downloadUrl?: string;
};

/**
 * Something that a person did and the school does not have yet: a message, a post, homework.
 * - `going`: it is being sent
 * - `waiting`: there was no connection, so it is sent later by itself
 * - `refused`: the school did not take it, so it is shown again where it was written
 * - `sent`: the school has it, and the page is about to show that
 */
export interface Act<What = unknown, File extends Picked = Picked> {
  /** Becomes the key of the message or post. */
  readonly id: string;
  readonly uid: string;
  readonly kind: string;
  /** The key of the other person in the chat, of the class or of the work. */
  readonly place: string;
  readonly at: Date;
  readonly text?: string;
  readonly files: readonly SentFile<File>[];
  readonly what: What;
  readonly state: 'going' | 'waiting' | 'refused' | 'sent';
  /** It was sent at least once, so it may have arrived even if no answer came. */
  readonly isTried?: boolean;
  /** The school has all but these files, which were refused. */
  readonly isRest?: boolean;
  /** The school has refused all of its files. Only `writes` of its kind is told so. */
  readonly areFilesRefused?: boolean;
}

/** What is being written in one place and was not sent yet. */
export interface KeptDraft<What = unknown, File extends Picked = Picked> {
  readonly text?: string;
  readonly files: readonly KeptFile<File>[];
  readonly what?: What;
}

/** An entry of a page's list, which may not be sent yet. */
export type Listed<Entry> = Entry & { readonly notSentYet?: boolean };

/** A person's own post shows its files from the device until the school has it. */
export interface ListedPost extends Listed<DiscussionPost> {
  readonly ownFiles?: readonly DiscussionFile[];
}
