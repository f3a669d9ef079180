import { create } from 'qrcode';
import { THEME } from '@/foundation/theme';
import { Vector } from '@/platform/vector';

/** Strong enough to be read around a picture in its middle. */
const errorCorrectionLevel = 'H';

/** One square for each dark place, a hair larger than it, or the light would shine through the seams. */
function drawingOf(text: string) {
  const { data, size } = create(text, { errorCorrectionLevel }).modules;
  const path = [...data]
    .map((dark, at) => (dark ? `M${at % size} ${Math.floor(at / size)}h1.03v1.03h-1.03z` : ''))
    .join('');
  return `<svg viewBox="0 0 ${size} ${size}"><path fill="currentColor" d="${path}"/></svg>`;
}

export default function Drawing({ text, edge }: { text: string; edge: number }) {
  return <Vector svg={drawingOf(text)} width={edge} height={edge} color={THEME.TEXT} />;
}
