import type { ReactNode } from 'react';
import { Message } from './Message';
import { useIsOffline } from './useIsOffline';
import type { Reading } from './useLoad';

interface Props extends Reading {
  /** Tells that something is on its way. */
  children: ReactNode;
}

/** In place of content that is not there yet. Without a connection, it would be on its way for ever. */
export function Awaited({ loading = true, problem, onRetry, children }: Props) {
  const reason = useIsOffline() ? 'offline' : problem;
  return reason ? <Message kind={reason} onRetry={onRetry} /> : loading && children;
}
