import { useEffect, useState } from 'react';
import { withPatience } from '@/platform/cloud/patience';
import { comesFirst } from '@/services/turns';
import { useIsOffline } from './useIsOffline';
import type { Reading } from './useLoad';
import { useTries } from './useTries';

/** Milliseconds after which a page says that its code does not come. It is shown all the same if it comes later. */
const PATIENCE = 10_000;

/**
 * Code that is loaded when a page first needs it, or before that by `fetch`. `React.lazy` would never try again after a
 * failure. `useCode` gives it, or tells why it is missing.
 */
export function lateCode<Code>(load: () => Promise<Code>) {
  let code: Code | undefined;
  const fetch = async () => {
    code ??= await load();
  };

  function useCode(): Reading & { readonly code?: Code } {
    const [, setThere] = useState(!!code);
    const isMissing = !code;
    const { hasFailed, failures, fail, startOver } = useTries(load, isMissing);
    const isOffline = useIsOffline();
    useEffect(() => {
      if (code || hasFailed) return;
      let isWanted = true;
      const giveUp = () => isWanted && !code && fail();
      const fetched = comesFirst(fetch()).then(() => setThere(true));
      withPatience(fetched, giveUp, PATIENCE).catch(giveUp);
      return () => {
        isWanted = false;
      };
      // `fail` is a new function each time, which is no reason to load again.
      // eslint-disable-next-line react-hooks/exhaustive-deps
    }, [hasFailed]);
    const problem = isMissing && (isOffline || (hasFailed && failures)) ? 'offline' : undefined;
    return { code, loading: isMissing, problem, onRetry: startOver };
  }
  return { fetch, useCode };
}
