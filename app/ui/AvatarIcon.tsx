import { SHAPES } from '@/foundation/images';
import { Picture, type PictureProps } from './Picture';

interface Props extends Pick<PictureProps, 'width' | 'height' | 'style'> {
  color?: string;
  opacity?: number;
}

/** Shown for a person without a photo. */
export const AvatarIcon = ({ color = '#333', opacity, style, ...size }: Props) => (
  <Picture source={SHAPES.person} tint={color} style={[{ opacity }, style]} {...size} />
);
