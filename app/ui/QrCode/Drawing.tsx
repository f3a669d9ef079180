import { create } from 'qrcode';
import Svg, { Path } from 'react-native-svg';
import { THEME } from '@/foundation/theme';

/** Strong enough to be read around a picture in its middle. */
const errorCorrectionLevel = 'H';

/** One square for each dark place, a hair larger than it, or the light would shine through the seams. */
function squares(text: string) {
  const { data, size } = create(text, { errorCorrectionLevel }).modules;
  const path = [...data]
    .map((dark, at) => (dark ? `M${at % size} ${Math.floor(at / size)}h1.03v1.03h-1.03z` : ''))
    .join('');
  return { size, path };
}

export default function Drawing({ text, edge }: { text: string; edge: number }) {
  const { size, path } = squares(text);
  return (
    <Svg width={edge} height={edge} viewBox={`0 0 ${size} ${size}`}>
      <Path d={path} fill={THEME.TEXT} />
    </Svg>
  );
}
