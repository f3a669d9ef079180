import type { ComponentProps } from 'react';
import { Picture } from './Picture';

interface Props {
  /** The edge of the square. */
  size: number;
  source: ComponentProps<typeof Picture>['source'];
  /** Room on all four sides. */
  space?: number;
}

export const SquareIcon = ({ size, source, space }: Props) => (
  <Picture source={source} size={size} style={{ margin: space }} />
);
