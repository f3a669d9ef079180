import { useEffect, useRef } from 'react';

/** Whether the page still shows, for what goes on after a wait. */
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
