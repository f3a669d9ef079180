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
  style?: StyleProp<TextStyle>;
}

/** What the page around a formula needs of the window's width. */
const AROUND = 64;

/** A small letter takes 7 of 16 points. */
const EX = 7 / 16;

export function MathText({ math, style, ...rest }: Props) {
  const text = StyleSheet.flatten(style);
  const fontSize = rest.fontSize || (text?.fontSize ?? 16) * EX;
  const tex = texOf(math);
  const window = useWindowDimensions();
  const [outcome, setOutcome] = useState<{ tex: string; formula?: Formula }>();
  useEffect(() => {
    const typeset = typesetFormula(tex).catch(() => undefined);
    return untilClosed(typeset, (formula) => setOutcome({ tex, formula }));
  }, [tex]);

  if (outcome?.tex !== tex) return <View style={{ width: fontSize * 3, height: fontSize * 3 }} />;
  // What can't be typeset can still be read.
  if (!outcome.formula) return <Text style={style}>{tex}</Text>;
  const { svg, width, height } = outcome.formula;
  const unit = Math.min(fontSize, (window.width - AROUND) / width);
  return (
    <View accessible role="img" aria-label={tex} style={styles.formula}>
      <Vector svg={svg} width={width * unit} height={height * unit} color={String(text?.color ?? THEME.TEXT)} />
    </View>
  );
}

const styles = StyleSheet.create({ formula: { marginVertical: 2 } });
