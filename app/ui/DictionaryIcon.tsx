import { SHAPES } from '@/foundation/images';
import { Picture, type PictureProps } from './Picture';

interface Props extends Pick<PictureProps, 'width' | 'height' | 'style'> {
  fill?: string;
}

export const DictionaryIcon = ({ fill = '#000', width = 512, height = 512, style }: Props) => (
  <Picture source={SHAPES.books} tint={fill} width={width} height={height} style={style} />
);
