import type { ScannerProps } from './types';

export type * from './types';

/** The scanner that was drawn last. Tests call its callbacks. */
export const scanner: { current?: ScannerProps } = {};

export function Scanner(props: ScannerProps) {
  scanner.current = props;
  return null;
}
