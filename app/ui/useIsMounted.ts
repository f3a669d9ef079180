import { useEffect, useRef } from 'react';

/** Tells after a wait whether the page is still there. */
export function useIsMounted() {
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return isOpen;
}
