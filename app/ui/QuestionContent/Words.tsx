/*
 * Draws the HTML of one text segment, either as a block or as loose words. Loose words become
 * direct children of the row in `Segments`, so formulas and blanks can follow on the same line.
 * They are hidden from screen readers, which get the whole sentence there.
 */
import { useMemo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { richBlocks } from '@/foundation/html/richBlocks';
import type { Maybe } from '@/foundation/records';
import { translator } from '@/foundation/translator';
import { lettersOf } from '../letters';
import { RichText, RunText } from '../RichText';
import { Text } from '../Text';
import { wordsOf } from './wordsOf';

interface Props {
  html?: Maybe<string>;
  textStyle?: StyleProp<TextStyle>;
  /** Formulas or blanks follow on the same line, so a line can end after each word. */
  flows: boolean;
}

export function Words({ html, textStyle, flows }: Props) {
  const blocks = useMemo(() => richBlocks(html), [html]);
  const [line] = blocks;
  // Several blocks, a picture, a table row or a list entry can't be broken into words, so they
  // stay together.
  if (!flows || blocks.length !== 1 || line?.kind !== 'text' || line.marker) {
    return (
      <View style={styles.word}>
        <RichText html={html} style={textStyle} />
      </View>
    );
  }
  // Found for the whole line, so that all its words are set alike.
  const letters = lettersOf(
    translator.locale,
    line.runs.map(({ text }) => text),
  );
  const words = line.runs.flatMap(({ text, look }) => wordsOf(text).map((word) => ({ text: word, look })));
  // Trimming takes the space away, so a margin replaces it. "go on" gives "go " and "on": the
  // first gets it for its space, the second as the last word. Khmer words without spaces get none
  // between them.
  return words.map(({ text, look }, index) => (
    <Text
      key={index}
      aria-hidden
      letters={letters}
      style={[textStyle, styles.word, (/\s$/.test(text) || index === words.length - 1) && styles.spaced]}
    >
      <RunText text={text.trim()} look={look} />
    </Text>
  ));
}

const styles = StyleSheet.create({
  word: { flexShrink: 1, maxWidth: '100%' },
  spaced: { marginRight: 4 },
});
