import { createContext, useContext } from 'react';
import type { PlacementTestQuestion, StoredFile } from '@/foundation/records';
import type { TakenSet } from '@/stores/placementTest/TestRunStore';

/**
 * The actions that the page of a test provides for its sections. They stay the same functions while the page is open.
 */
export interface Taking {
  /** Stores the answer to a question. */
  choose(set: TakenSet, question: PlacementTestQuestion, option: object): void;
  /** Opens a sheet with these answers for the question, or for one of its fields. */
  offer(set: TakenSet, question: PlacementTestQuestion, entries: readonly object[], fieldKey?: string): void;
  /** Plays the recording of a question, and then opens a sheet with the words of the set. */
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

/** Pictures are stored as a list or as a single file. */
export const firstFile = (files: PlacementTestQuestion['files']): StoredFile | undefined => {
  const file = Array.isArray(files) ? (files as readonly StoredFile[])[0] : (files as StoredFile | null | undefined);
  return file?.downloadUrl ? file : undefined;
};

export const isAnswered = ({ studentAnswer }: PlacementTestQuestion) =>
  Array.isArray(studentAnswer) ? studentAnswer.length > 0 : studentAnswer !== null && studentAnswer !== undefined;

/** A recording is being loaded or played, so no other can start. */
export const PlayingContext = createContext(false);
export const useIsPlaying = () => useContext(PlayingContext);
