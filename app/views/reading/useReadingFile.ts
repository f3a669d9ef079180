import { useEffect, useEffectEvent, useState } from 'react';
import { forgetReading, getReading } from '@/services/fileCache';
import { logFailure } from '@/foundation/log';
import type { Maybe } from '@/foundation/records';
import { untilClosed } from '@/ui/untilClosed';

/** Why nothing can be read: the file could not be had, or it is none of its kind. */
export type ReadingProblem = 'missing' | 'broken';

interface Found<Content> {
  readonly file: string;
  /** Nothing for a file that is none of its kind. */
  readonly content: Content | null;
}

/** A file to be read in the app, from the cloud or from this device, with what `open` makes of it. */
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

  /** It can't be shown. The copy of a broken file is fetched anew the next time. */
  function refuse(why: ReadingProblem, file?: string) {
    if (file) forgetReading(file).catch((error) => logFailure('broken file', error));
    setProblem(why);
  }
  function retry() {
    setContent(undefined);
    setProblem(undefined);
    setTries(tries + 1);
  }
  // A broken copy came from elsewhere in the app, and only there it can be fetched again.
  const mayRetry = problem === 'missing' || /^https?:/i.test(address ?? '');
  return { content, problem, refuse, onRetry: mayRetry ? retry : undefined };
}
