import { useEffect, useEffectEvent, useState } from 'react';
import { forgetReading, getReading } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import { untilClosed } from '@/ui/untilClosed';

/** The file could not be downloaded, or it is damaged or of another type. */
export type ReadingProblem = 'missing' | 'broken';

interface Found<Content> {
  readonly file: string;
  /** Null for a file that is damaged or of another type. */
  readonly content: Content | null;
}

/** Downloads a file for a reader, and opens it with `open`. */
export function useReadingFile<Content>(address: Maybe<string>, open: (file: string) => Promise<Content | null>) {
  const [content, setContent] = useState<Content>();
  const [problem, setProblem] = useState<ReadingProblem>();
  const [tries, setTries] = useState(0);

  const load = useEffectEvent(async (): Promise<Found<Content> | null> => {
    const file = address ? await getReading(address) : null;
    return file ? { file, content: await open(file) } : null;
  });
  const show = useEffectEvent((found: Found<Content> | null | void) => {
    if (!found) setProblem('missing');
    else if (found.content === null) refuse('broken', found.file);
    else setContent(() => found.content ?? undefined);
  });
  useEffect(() => {
    const loaded = load().catch((error) => logFailure('file to read', error));
    return untilClosed(loaded, (found) => show(found));
  }, [address, tries]);

  /** Tells why the file can't be shown. The stored copy of a broken file is deleted, so that it is downloaded again. */
  function refuse(why: ReadingProblem, file?: string) {
    if (file) forgetReading(file).catch((error) => logFailure('broken file', error));
    setProblem(why);
  }
  function retry() {
    setContent(undefined);
    setProblem(undefined);
    setTries(tries + 1);
  }
  // If the address is that of a copy on this device, only the page that made the copy can download it again.
  const mayRetry = problem === 'missing' || /^https?:/i.test(address ?? '');
  return { content, problem, refuse, onRetry: mayRetry ? retry : undefined };
}
