import { create } from 'qrcode';
import { THEME } from '@/foundation/theme';
import { Vector } from '@/platform/vector';

/** High enough that the code can be read with a picture in its middle. */
const errorCorrectionLevel = 'H';

/** Draws a square for each dark place, slightly enlarged, since gaps would show between them. */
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
