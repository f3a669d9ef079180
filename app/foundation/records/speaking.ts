import type { ActivityItem } from './english';

/** One line of a conversation. */
export interface ConversationLine extends ActivityItem {
  readonly script?: string;
  /** The student says it. */
  readonly forStudent?: boolean;
  readonly speaker?: { readonly name?: string };
}

/** A line that the student has said. */
export interface SpokenLine extends ConversationLine {
  readonly correct: boolean;
  /** Each word of the line, and whether it was heard. Empty when the line was wrong. */
  readonly answer: readonly { readonly word: string; readonly correct: boolean }[];
}
