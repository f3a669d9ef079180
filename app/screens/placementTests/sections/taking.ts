import { createContext, useContext } from 'react';
import type { PlacementTestQuestion, StoredFile } from '@/foundation/records';
import type { TakenSet } from '@/stores/placementTest/TestRunStore';

/** What somebody does in a test, as its page lends it to the sections. It stays the same for as long as the page is open. */
export interface Taking {
  /** Answers a question at once. */
  choose(set: TakenSet, question: PlacementTestQuestion, option: object): void;
  /** Lets them choose the answer, or that of one field, from these. */
  offer(set: TakenSet, question: PlacementTestQuestion, entries: readonly object[], fieldKey?: string): void;
  /** Plays the clip of a question, and then offers the words of the set. */
  listen(set: TakenSet, question: PlacementTestQuestion): void;
  viewImage(file: StoredFile): void;
}

export const TakingContext = createContext<Taking | null>(null);

export function useTaking(): Taking {
  const taking = useContext(TakingContext);
  if (!taking) throw new Error('This section stands outside a test.');
  return taking;
}

export interface SectionProps {
  set: TakenSet;
}

/** Pictures may be stored as a list or by themselves. */
export const firstFile = (files: PlacementTestQuestion['files']): StoredFile | undefined => {
  const file = Array.isArray(files) ? (files as readonly StoredFile[])[0] : (files as StoredFile | null | undefined);
  return file?.downloadUrl ? file : undefined;
};

export const isAnswered = ({ studentAnswer }: PlacementTestQuestion) =>
  Array.isArray(studentAnswer) ? studentAnswer.length > 0 : studentAnswer !== null && studentAnswer !== undefined;

/** A clip is on its way, or heard: until its end no other one begins. */
export const PlayingContext = createContext(false);
export const useIsPlaying = () => useContext(PlayingContext);
