import type { Act, Picked } from '@/foundation/records';
import type { TextKey } from '@/foundation/translator';
import type { ShowAlert } from '@/platform/alerts';
import { CloudError, type DocumentRef, type Write } from '@/platform/cloud';
import type { Stores } from '../registry';
import type { OutboxStore } from './OutboxStore';

/** An act that must not be sent any more. The person is told in any case, and nothing of it stays. */
export class GivenUp extends CloudError {
  constructor() {
    super('denied');
  }
}

/** How one kind of act is sent. */
export interface Kind<What = unknown, File extends Picked = Picked, Stored = unknown> {
  /** Its name in the list of what is not sent. */
  readonly name: TextKey;
  /** What the act is about, if it has no text of its own. */
  title?(act: Act<What, File>): string;
  /** The alert after a refusal: title, text and buttons. */
  refusal(act: Act<What, File>, error: unknown, outbox: OutboxStore): Parameters<ShowAlert>;
  /**
   * The page itself tells of a refusal. The alert only follows when the act had to wait, since the person may have left
   * the page.
   */
  readonly isToldInPage?: boolean;
  /** Whether that page is open for sure: nobody can leave a running work. Then no alert has to follow. */
  isPageOpen?(stores: Stores): boolean;
  /** After a refusal nothing is put back where it was written. */
  readonly isOverWhenRefused?: boolean;
  /**
   * Title and text of the alert about files that the school refuses. They are given up then. Without this, they are
   * shown again where they were picked.
   */
  filesRefusal?(files: readonly File[]): readonly [title: string, text?: string];
  /** If this act is given up, the other one is too, so that the person is told once: see `GivenUp`. */
  endsWith?(act: Act<What, File>, other: Act): boolean;
  /** Whether the other act has to arrive before this one, such as an answer before its work is handed in. */
  follows?(act: Act<What, File>, other: Act): boolean;
  /** If the school refuses one of those, this act is given up too: see `GivenUp`. */
  needsAll?(act: Act<What, File>): boolean;
  /** A document that exists once the act has arrived, and not before. */
  proof?(act: Act<What, File>): DocumentRef<unknown>;
  /** The document that it changes, if others may change it too: the person on another device, a group, the teacher. */
  changes?(act: Act<What, File>): DocumentRef<Stored>;
  /**
   * The writes that bring it to the school. Empty when the school already has it: unless `isFirst`, an earlier try may
   * have arrived and only its answer was lost. `act.files` are the uploaded ones. `stored` is what the school has now
   * in the document that `changes` names; lay the act over that in the same way as the page does.
   */
  writes(act: Act<What, File>, isFirst: boolean, stored: Stored | null): Promise<readonly Write[]>;
  /** Needed for pages that read only once: shows what the school has now, and returns whether that worked. */
  show?(act: Act<What, File>, stores: Stores): Promise<boolean>;
}
