import type { Act, Picked } from '@/foundation/records';
import type { TextKey } from '@/foundation/translator';
import type { DocumentRef, Write } from '@/platform/cloud';
import type { Stores } from '../registry';

/** How one kind of act gets to the school. */
export interface Kind<What = unknown, File extends Picked = Picked> {
  /** What it is called in the list of what is not sent. */
  readonly name: TextKey;
  /** What it is about, where its own words do not tell. */
  title?(act: Act<What, File>): string;
  /** Title and text for who hears that it was refused. */
  refusal(act: Act<What, File>, error: unknown): readonly [title: string, text?: string];
  /** Its page says so itself. An alert is only for those who have been told to wait. */
  readonly isToldInPage?: boolean;
  /** Refused, there is nothing to put back where it was written. */
  readonly isOverWhenRefused?: boolean;
  /** The document by which one knows that it has arrived, where there is none before. */
  proof?(act: Act<What, File>): DocumentRef<unknown>;
  /**
   * All that brings it to the school, by what stands there now. Nothing when the school has the same already: unless it
   * `isFirst`, an earlier try may have arrived though its answer was lost. `files` are those that went up.
   */
  writes(act: Act<What, File>, isFirst: boolean): Promise<readonly Write[]>;
  /** For pages that only read once: shows what the school has now, and tells whether that worked. */
  show?(act: Act<What, File>, stores: Stores): Promise<boolean>;
}
