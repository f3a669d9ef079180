import type { ScannerProps } from './types';

export type * from './types';

/** The scanner as it was last drawn: a test tells the app what the camera sees. */
export const scanner: { current?: ScannerProps } = {};

export function Scanner(props: ScannerProps) {
  scanner.current = props;
  return null;
}
