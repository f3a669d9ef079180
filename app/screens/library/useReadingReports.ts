import { useEffect, useEffectEvent, useRef } from 'react';

const MINUTE = 60_000;

/** Reports the reading time every minute, and once more when the page closes. Only whole minutes count. */
export function useReadingReports(report: (readingTime: number) => void) {
  const readingTime = useRef(0);
  const tell = useEffectEvent(() => report(readingTime.current));
  useEffect(() => {
    const timer = setInterval(() => {
      readingTime.current += MINUTE;
      tell();
    }, MINUTE);
    return () => {
      clearInterval(timer);
      tell();
    };
  }, []);
  return () => report(readingTime.current);
}
