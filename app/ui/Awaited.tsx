import type { ReactNode } from 'react';
import { Message } from './Message';
import { useCatchSecondTap } from './useCatchSecondTap';
import { useIsOffline } from './useIsOffline';
import type { Reading } from './useLoad';

interface Props extends Reading {
  /** A placeholder or spinner. */
  children: ReactNode;
}

/**
 * Stands in place of content that is loading. Without a connection it says so, as the placeholder would stay for ever.
 */
export function Awaited({ loading = true, problem, onRetry, children }: Props) {
  const reason = useIsOffline() ? 'offline' : problem;
  useCatchSecondTap(loading);
  return reason ? <Message kind={reason} onRetry={onRetry} /> : loading && children;
}
