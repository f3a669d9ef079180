import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions, View } from 'react-native';
import { texOf } from '@/foundation/questionContent';
import { THEME } from '@/foundation/theme';
import { type Formula, typesetFormula } from '@/platform/formulas';
import { Vector } from '@/platform/vector';
import { Text } from './Text';
import { untilClosed } from './untilClosed';

interface Props {
  /** TeX, with or without delimiters. */
  math: string;
  /** The height of a small letter. Usually it is that of the text in `style`. */
  fontSize?: number;
  /** Fractions and sums are small, as within a line of text. */
  isInline?: boolean;
  /** Of a formula that can't be read, which stands as it was written. */
  errorColor?: string;
  style?: StyleProp<TextStyle>;
}

/** A page is no wider, and needs so much around a formula. */
const WIDEST = 720;
const AROUND = 64;

/** A small letter takes 7 of 16 points. */
const EX = 7 / 16;

export function MathText({ math, isInline, errorColor, style, ...rest }: Props) {
  const text = StyleSheet.flatten(style);
  const fontSize = rest.fontSize || (text?.fontSize ?? 16) * EX;
  const tex = texOf(math);
  const window = useWindowDimensions();
  /** Without a formula it can't be read. That of a typesetter which could not be fetched is not known. */
  const [outcome, setOutcome] = useState<{ tex: string; formula?: Formula | null }>();
  useEffect(() => {
    const typeset = typesetFormula(tex, isInline).catch(() => undefined);
    return untilClosed(typeset, (formula) => setOutcome({ tex, formula }));
  }, [tex, isInline]);

  if (outcome?.tex !== tex) return <View style={{ width: fontSize * 3, height: fontSize * 3 }} />;
  if (!outcome.formula) {
    return <Text style={[style, outcome.formula === null && errorColor && { color: errorColor }]}>{tex}</Text>;
  }
  const { svg, width, height } = outcome.formula;
  const unit = Math.min(fontSize, (Math.min(window.width, WIDEST) - AROUND) / width);
  return (
    <View accessible role="img" aria-label={tex} style={styles.formula}>
      <Vector svg={svg} width={width * unit} height={height * unit} color={String(text?.color ?? THEME.TEXT)} />
    </View>
  );
}

const styles = StyleSheet.create({ formula: { marginVertical: 2 } });
