import { useLayoutEffect } from 'react';
import { catchSecondTap } from '@/platform/taps';

/** Ignores a second tap when something comes, such as a sheet, and when it makes room for something else. */
export function useCatchSecondTap(isThere: boolean) {
  useLayoutEffect(() => {
    if (!isThere) return;
    catchSecondTap();
    return catchSecondTap;
  }, [isThere]);
}
