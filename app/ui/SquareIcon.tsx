import type { ComponentProps } from 'react';
import { Picture } from './Picture';

interface Props {
  /** Width and height. */
  size: number;
  source: ComponentProps<typeof Picture>['source'];
  /** Space on all four sides. */
  space?: number;
}

export const SquareIcon = ({ size, source, space }: Props) => (
  <Picture source={source} size={size} style={{ margin: space }} />
);
