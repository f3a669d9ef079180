import { readFileSync } from 'node:fs';
import { create, type Font } from 'fontkit';
import type { View } from './screen';

/** The fonts that the app has loaded, by their names. */
export const fonts = new Map<string, { readonly file: string; readonly font: Font }>();

/** The widths of words, each in a font of size 1. */
const widths = new Map<string, number>();

/** An iPhone knows a font by the name of its family, and Android by the name that the app gives it. */
export function addFont(name: string, file: string) {
  const font = create(readFileSync(file)) as Font;
  for (const known of [name, font.familyName ?? name]) fonts.set(known, { file, font });
}

function widthOf(word: string, fontName = '') {
  const key = `${fontName} ${word}`;
  const known = widths.get(key);
  if (known !== undefined) return known;
  const font = fonts.get(fontName)?.font;
  const isInFont = font && [...word].every((letter) => font.hasGlyphForCodePoint(letter.codePointAt(0) ?? 0));
  // The system's own fonts are not here, so their letters have an average width. Marks stand above or below others.
  if (!isInFont) return word.replace(/\u17d2.|\p{M}/gu, '').length * 0.57;
  const width = font.layout(word).advanceWidth / font.unitsPerEm;
  widths.set(key, width);
  return width;
}

export const isText = ({ name }: View) => name === 'RCTText' || name === 'RCTSelectableText';
export const isField = ({ name }: View) => name.includes('TextInput');

export const textOf = (view: View): string =>
  view.name === 'RCTRawText' ? String(view.props.text) : view.children.map(textOf).join('');

interface Piece {
  readonly text: string;
  readonly look: View['props'];
  /** That of a view among the words. */
  readonly width?: number;
}

/** The parts of a text, each with its own look. */
function* piecesOf(view: View, outer: View['props']): Generator<Piece> {
  const look = { ...outer, ...view.props };
  if (view.name === 'RCTRawText') yield { text: look.text, look };
  else if (!view.name.includes('Text')) yield { text: '', look, width: view.props.width ?? 16 };
  else for (const child of view.children) yield* piecesOf(child, look);
}

/** The size of a text whose lines have this width at most. */
export function sizeOfText(view: View, most: number, fontScale: number) {
  const { allowFontScaling, maxFontSizeMultiplier, numberOfLines } = view.props;
  const scale = allowFontScaling === false ? 1 : Math.min(fontScale, maxFontSizeMultiplier || fontScale);
  let [line, widest, lines, height] = [0, 0, 1, 0];
  const endLine = () => {
    lines++;
    line = 0;
  };
  const put = (width: number) => {
    if (line && line + width > most + 0.5) endLine();
    line += width;
    widest = Math.max(widest, Math.min(line, most));
    // A word that is wider than the line is broken.
    if (line > most + 0.5 && most > 0) {
      lines += Math.ceil(line / most) - 1;
      line %= most;
    }
  };
  for (const { text, look, width } of piecesOf(view, { fontSize: 14 })) {
    height = Math.max(height, (look.lineHeight ?? look.fontSize * 1.2) * scale);
    if (width !== undefined) put(width);
    for (const word of text.split(/(\n|[ \u200b]+)/)) {
      const size = widthOf(word, look.fontFamily) * look.fontSize * scale;
      if (word === '\n') endLine();
      // A space at the end of a line takes no room.
      else if (/^[ \u200b]/.test(word)) line += size;
      else if (word) put(size + (look.letterSpacing ?? 0) * word.length);
    }
  }
  return { width: widest, height: height * Math.min(lines, numberOfLines || lines) };
}

/** The size of what stands in a field. */
export function sizeOfField(field: View, most: number, fontScale: number) {
  const text = field.text || field.props.placeholder || ' ';
  const words = { ...field, name: 'RCTRawText', props: { text }, children: [] };
  const numberOfLines = field.props.multiline ? field.props.numberOfLines : 1;
  const props = { ...field.props, numberOfLines };
  return sizeOfText({ ...field, name: 'RCTText', props, children: [words] }, most, fontScale);
}
