/*
 * Turns stored HTML into native views. `richBlocks` parses it into paragraphs, pictures, lines and
 * table rows, and `Blocks` draws each of them, calling itself for the cells of a row. A paragraph
 * becomes one `Text` with a `RunText` for each piece of the same look. The caller's text props
 * travel unchanged through all levels as `text`.
 */
import { useEffect, useMemo, useState } from 'react';
import { type StyleProp, StyleSheet, Text as NativeText, type TextStyle, View } from 'react-native';
import { type Look, type Paragraph, type RichBlock, richBlocks, type Run } from '@/foundation/html/richBlocks';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { translator } from '@/foundation/translator';
import { getImageSize } from '@/platform/imageSize';
import type { ImageSize } from '@/platform/imageSize/types';
import { BattambangBold, fontBold } from './fonts';
import { linkTo } from './linkTo';
import { Picture } from './Picture';
import { lettersOf } from './letters';
import { faceOf, Text, type TextProps } from './Text';

interface Props extends Pick<
  TextProps,
  'kind' | 'color' | 'english' | 'numberOfLines' | 'onLayout' | 'selectable' | 'style'
> {
  html?: Maybe<string>;
  /** Keeps the line breaks within paragraphs. */
  breaks?: boolean;
  /** Space between two paragraphs. */
  gap?: number;
}

/** Shows stored HTML without a browser. Scripts are ignored, and links open outside of the app. */
export function RichText({ html, breaks, gap = 8, ...text }: Props) {
  // Parsed again only when the HTML or `breaks` changes, not when the parent draws anew with
  // another style.
  const blocks = useMemo(() => richBlocks(html, breaks), [html, breaks]);
  return blocks.length ? <Blocks blocks={blocks} gap={gap} text={text} /> : null;
}

/**
 * What each level hands on to the next, down to the paragraphs.
 */
type Shared = Readonly<{ gap: number; text: Omit<Props, 'html' | 'breaks' | 'gap'> }>;

const Blocks = ({ blocks, gap, text }: Shared & { blocks: readonly RichBlock[] }) => (
  <View style={[styles.blocks, { gap }]}>
    {blocks.map((block, index) => {
      if (block.kind === 'text') return <Line key={index} {...block} text={text} />;
      if (block.kind === 'picture') return <StoredPicture key={index} {...block} />;
      if (block.kind === 'line') return <View key={index} style={styles.line} />;
      return (
        <View key={index} style={styles.row}>
          {block.cells.map((cell, column) => (
            <View key={column} style={styles.cell}>
              <Blocks blocks={cell} gap={gap} text={text} />
            </View>
          ))}
        </View>
      );
    })}
  </View>
);

function Line({ runs, marker, heading, quoted, depth, align, text }: Paragraph & Pick<Shared, 'text'>) {
  // Judged by all runs together, so that a paragraph in two languages gets one setting, which its
  // marker shares.
  const letters = lettersOf(
    translator.locale,
    runs.map((run) => run.text),
  );
  // The heading comes last, so it wins over a `kind` from the caller.
  const look = {
    ...text,
    letters,
    ...(heading && { kind: 'heading' as const }),
  };
  // The alignment from the HTML comes after the caller's style and wins over it.
  const words = (
    <Text {...look} style={[text.style, align && { textAlign: align }, styles.words]}>
      {runs.map((run, index) => (
        <RunText key={index} {...run} />
      ))}
    </Text>
  );
  if (!depth && !quoted) return words;
  // The first level of a list is not indented, and each further one by 20: depth 3 gives 40. A
  // quote outside of a list has depth 0, which must not become -20.
  return (
    <View style={[styles.entry, { marginLeft: Math.max(depth - 1, 0) * 20 }, quoted && styles.quoted]}>
      {depth > 0 && (
        <Text {...look} style={[text.style, styles.marker]}>
          {marker}
        </Text>
      )}
      {words}
    </View>
  );
}

/** Unicode has small versions of these signs, which look right in every font: m³ and H₂O. */
const SIGNS = { plain: '0123456789+-=()n', sup: '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ⁿ', sub: '₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₙ' };

function raise(text: string, to: 'sub' | 'sup') {
  // A sign that is not in `plain` has the index -1, which gives undefined. One such sign rejects
  // the whole text, so that small signs and shrunken letters never mix: "-1" becomes "⁻¹", but
  // "2x" gives undefined.
  const signs = Array.from(text, (sign) => SIGNS[to][SIGNS.plain.indexOf(sign)]);
  return signs.includes(undefined) ? undefined : signs.join('');
}

/**
 * The bold font depends on the letters of this run alone, as a Khmer word may stand in an English
 * line. Both decorations share one style property, so they have to be joined into one value; a
 * link that is struck gets only the line through it, unless it is underlined as well. The colour
 * of links wins over a stored one.
 */
const lookOf = (look: Look, text: string): StyleProp<TextStyle> => [
  look.bold && faceOf(lettersOf(translator.locale, text) === 'khmer' ? BattambangBold : fontBold, BattambangBold),
  look.italic && styles.italic,
  (look.underlined || look.struck || look.link) && {
    textDecorationLine: look.struck ? (look.underlined ? 'underline line-through' : 'line-through') : 'underline',
  },
  look.background && { backgroundColor: look.background },
  look.link ? styles.link : look.color && { color: look.color },
];

/** A piece of a line. It has to be within a `Text`. */
export function RunText({ text, look }: Run) {
  const { link, raised } = look;
  const signs = raised && raise(text, raised);
  // Text without small signs keeps its letters and gets a smaller font instead.
  return (
    <NativeText {...(link && linkTo(link))} style={[lookOf(look, text), raised && !signs && styles.raised]}>
      {signs || text}
    </NativeText>
  );
}

function StoredPicture({ uri, label }: { uri: string; label?: string }) {
  const [size, setSize] = useState<ImageSize>();
  useEffect(() => {
    // If the size can't be found, the picture keeps the shape it has. After a change of `uri` the
    // old size stays until the new one is known.
    getImageSize(uri).then(setSize, () => {});
  }, [uri]);
  // Until the size is known, 16:9 holds a place for the picture. Then it takes its own shape and
  // grows no wider than it is: 320 by 160 gives a ratio of 2 and at most 320.
  const { width, height } = size ?? { width: 16, height: 9 };
  return (
    <Picture
      source={uri}
      label={label}
      fit="contain"
      width="100%"
      style={[styles.picture, { aspectRatio: width / height, maxWidth: size?.width }]}
    />
  );
}

const styles = StyleSheet.create({
  blocks: { flexShrink: 1 },
  words: { flexShrink: 1 },
  entry: { flexDirection: 'row', gap: 8 },
  marker: { minWidth: 14, textAlign: 'right' },
  quoted: { paddingLeft: 12, borderLeftWidth: 3, borderColor: THEME.BORDER_LIGHT_COLOR },
  row: { flexDirection: 'row', gap: 12 },
  cell: { flex: 1 },
  line: { height: 1, backgroundColor: THEME.BORDER_LIGHT_COLOR },
  picture: { borderRadius: THEME.CARD_RADIUS },
  italic: { fontStyle: 'italic' },
  link: { color: THEME.LINK },
  raised: { fontSize: 11 },
});
