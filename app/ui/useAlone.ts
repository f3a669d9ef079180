import { useEffect } from 'react';
import { Platform } from 'react-native';

let windows = 0;

/** While a window lies over the page, neither keys nor screen readers get behind it. */
export function useAlone(open: boolean) {
  useEffect(() => {
    const page = open && Platform.OS === 'web' ? document.getElementById('root') : null;
    if (!page) return;
    const cover = (step: number) => {
      windows += step;
      page.inert = windows > 0;
    };
    cover(1);
    return () => cover(-1);
  }, [open]);
}
