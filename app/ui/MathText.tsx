import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { texOf } from '@/foundation/questionContent';
import { spokenFormula } from '@/foundation/spokenFormula';
import { THEME } from '@/foundation/theme';
import { type Formula, typesetFormula } from '@/platform/formulas';
import { Vector } from '@/platform/vector';
import { useColumn } from './column';
import { Text } from './Text';
import { untilClosed } from './untilClosed';

interface Props {
  /** TeX, with or without delimiters. */
  math: string;
  /** The height of a small letter. The default is that of the text in `style`. */
  fontSize?: number;
  /** Makes fractions and sums small, as within a line of text. */
  isInline?: boolean;
  /** Colour for a formula that can't be typeset, which is shown as it was written. */
  errorColor?: string;
  style?: StyleProp<TextStyle>;
}

/** The space around a formula in its page. */
const AROUND = 64;

/** In a text of 16 points, a small letter is 7 points high. */
const EX = 7 / 16;

export function MathText({ math, isInline, errorColor, style, ...rest }: Props) {
  const text = StyleSheet.flatten(style);
  const fontSize = rest.fontSize || (text?.fontSize ?? 16) * EX;
  const tex = texOf(math);
  const { column } = useColumn();
  const [room, setRoom] = useState(Infinity);
  /** `formula` is null if the TeX is wrong, and undefined if the typesetter could not be loaded. */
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
  const unit = Math.min(fontSize, (column - AROUND) / width);
  // Smaller than it should be only where it stands in a narrow box.
  const shown = Math.min(unit, room / width);
  return (
    <View
      // Another view than the empty one before it, which browsers would not measure any more.
      key="formula"
      accessible
      role="img"
      aria-label={spokenFormula(math)}
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={[styles.formula, { width: width * unit }]}
    >
      <Vector svg={svg} width={width * shown} height={height * shown} color={String(text?.color ?? THEME.TEXT)} />
    </View>
  );
}

const styles = StyleSheet.create({ formula: { flexShrink: 1, maxWidth: '100%', marginVertical: 2 } });
