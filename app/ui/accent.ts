import { THEME } from '@/foundation/theme';

const channels = (colour: string) => [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16));
const hex = (values: readonly number[]) =>
  `#${values.map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;

/** The contrast of white on a colour, as defined by the WCAG: from 1 for white to 21 for black. */
function contrastWithWhite(values: readonly number[]) {
  const [red = 0, green = 0, blue = 0] = values.map((value) => {
    const part = value / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 1.05 / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05);
}

/** Darkens a colour until white texts on it have this contrast. */
export function behindWhite(colour: string, contrast: number) {
  let values: readonly number[] = channels(colour);
  while (contrastWithWhite(values) < contrast) values = values.map((value) => 254 * (value / 255) ** 1.03);
  return hex(values);
}

/**
 * The school's colour for texts and buttons. It is darkened, since the original is too light to read at several
 * schools.
 */
export const ACCENT = behindWhite(THEME.KESTA_GRADIENT_2[0], 5.9);
/** A very light version, behind selected things. */
export const ACCENT_TINT = `${ACCENT}1c`;

/**
 * The look of an answer under the mouse: a tint over its own ground. Only what is picked has a frame. Browsers draw it,
 * and no phone has a mouse.
 */
export const HOVERED: object = { backgroundImage: `linear-gradient(${ACCENT}12, ${ACCENT}12)` };

/** Darkens the colours of a gradient for white texts. Titles need a contrast of 3.1, other texts 4.5. */
export function deepen(colours: readonly string[], contrast: number) {
  const [first = ACCENT, second = first, ...others] = colours.map((colour) => behindWhite(colour, contrast));
  return [first, second, ...others] as const;
}

/** For backgrounds of white titles. */
export const BANNER = deepen(THEME.KESTA_GRADIENT_2, 3.1);
/** For backgrounds of white texts of every size. */
export const DEEP_BANNER = deepen(THEME.KESTA_GRADIENT_2, 4.5);

/** For the background of a right answer with a white text. */
export const CORRECT = behindWhite(THEME.COLOR_CORRECT, 3.1);
/** For a text on white that marks a right answer. */
export const CORRECT_TEXT = behindWhite(THEME.COLOR_CORRECT, 4.5);
