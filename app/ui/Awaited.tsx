import { type ReactNode, useEffect, useState } from 'react';
import { cloud } from '@/platform/cloud';
import { Message } from './Message';

/** A line that comes back sooner is nobody's concern. */
const PATIENCE = 3000;

function useIsOffline() {
  const [isOffline, setIsOffline] = useState(false);
  useEffect(() => {
    let patience: ReturnType<typeof setTimeout>;
    const release = cloud.presence.watchConnection((isConnected) => {
      clearTimeout(patience);
      if (isConnected) setIsOffline(false);
      else patience = setTimeout(() => setIsOffline(true), PATIENCE);
    });
    return () => {
      clearTimeout(patience);
      release();
    };
  }, []);
  return isOffline;
}

/** Around what stands in place of content that is on its way. Without a connection, it would stand there for ever. */
export const Awaited = ({ children }: { children: ReactNode }) =>
  useIsOffline() ? <Message kind="offline" /> : children;
