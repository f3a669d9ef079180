import { THEME } from '@/foundation/theme';

const channels = (colour: string) => [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16));
const hex = (values: readonly number[]) =>
  `#${values.map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;

/** How well white can be told from a colour: 1 not at all, 21 as from black. The formula is that of the WCAG. */
function contrastWithWhite(values: readonly number[]) {
  const [red = 0, green = 0, blue = 0] = values.map((value) => {
    const part = value / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 1.05 / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05);
}

/** The colour itself, or as much of a darker one as white texts on it need. It grows deeper, not greyer. */
export function behindWhite(colour: string, contrast: number) {
  let values: readonly number[] = channels(colour);
  while (contrastWithWhite(values) < contrast) values = values.map((value) => 254 * (value / 255) ** 1.03);
  return hex(values);
}

/** The school's colour for texts and buttons, also on its own tint: several schools have one too light to read. */
export const ACCENT = behindWhite(THEME.KESTA_GRADIENT_2[0], 5.9);
/** A breath of it, behind what is chosen or offered. */
export const ACCENT_TINT = `${ACCENT}1c`;

/** A gradient of the school's as white texts on it need it: 3.1 for titles, 4.5 for texts of every size. */
export function deepen(colours: readonly string[], contrast: number) {
  const [first = ACCENT, second = first, ...others] = colours.map((colour) => behindWhite(colour, contrast));
  return [first, second, ...others] as const;
}

/** Behind white titles. */
export const BANNER = deepen(THEME.KESTA_GRADIENT_2, 3.1);
/** Behind white texts of every size. */
export const DEEP_BANNER = deepen(THEME.KESTA_GRADIENT_2, 4.5);

/** A right answer, behind white words. */
export const RIGHT = behindWhite(THEME.COLOR_CORRECT, 3.1);
/** The same as words on white, of every size. */
export const RIGHT_WORDS = behindWhite(THEME.COLOR_CORRECT, 4.5);
