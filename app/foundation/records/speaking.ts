import type { ActivityItem } from './english';

/** One line of a conversation. */
export interface ConversationLine extends ActivityItem {
  readonly script?: string;
  /** The student has to say this line. */
  readonly forStudent?: boolean;
  readonly speaker?: { readonly name?: string };
}

/** A line that the student has said. */
export interface SpokenLine extends ConversationLine {
  readonly correct: boolean;
  /** The words of the line, and whether each was heard. Empty when the line was wrong. */
  readonly answer: readonly { readonly word: string; readonly correct: boolean }[];
}
