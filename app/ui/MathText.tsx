import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { texOf } from '@/foundation/questionContent';
import { spokenFormula } from '@/foundation/spokenFormula';
import { THEME } from '@/foundation/theme';
import { type Formula, typesetFormula } from '@/platform/formulas';
import { Vector } from '@/platform/vector';
import { useIsLate } from './BusySign';
import { useColumn } from './column';
import { Text } from './Text';
import { untilClosed } from './untilClosed';
import { useTries } from './useTries';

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

/** Milliseconds that a formula usually takes. Its TeX would only flash in them. */
const SOON = 500;

/** In a text of 16 points, a small letter is 7 points high. */
const EX = 7 / 16;

export function MathText({ math, isInline, errorColor, style, ...rest }: Props) {
  const text = StyleSheet.flatten(style);
  const fontSize = rest.fontSize || (text?.fontSize ?? 16) * EX;
  const tex = texOf(math);
  const { column } = useColumn();
  const [room, setRoom] = useState(Infinity);
  const formula = useFormula(tex, isInline);
  const isLate = useIsLate(!formula, SOON);

  if (formula === null) return <Text style={[style, errorColor && { color: errorColor }]}>{tex}</Text>;
  if (!formula && !isLate) return <View style={{ width: fontSize * 3, height: fontSize * 3 }} />;
  if (!formula) {
    return (
      <Text role="img" aria-label={spokenFormula(math)} style={[style, { minHeight: 3 * fontSize }]}>
        {tex}
      </Text>
    );
  }
  const { svg, width, height } = formula;
  const unit = Math.min(fontSize, (column - AROUND) / width);
  // Smaller than it should be only where it stands in a narrow box.
  const shown = Math.min(unit, room / width);
  return (
    <View
      // Another view than the text before it, which browsers would not measure any more.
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

/** Undefined until it is typeset, and null if the TeX is wrong. */
function useFormula(tex: string, isInline?: boolean) {
  const [latest, setLatest] = useState<{ tex: string; formula: Formula | null }>();
  const formula = latest?.tex === tex ? latest.formula : undefined;
  const { hasFailed, fail } = useTries(tex, formula === undefined);
  const lose = useEffectEvent(fail);
  useEffect(() => {
    if (hasFailed) return;
    const typeset = typesetFormula(tex, isInline).catch(() => undefined);
    return untilClosed(typeset, (drawn) => (drawn === undefined ? lose() : setLatest({ tex, formula: drawn })));
  }, [tex, isInline, hasFailed]);
  return formula;
}

const styles = StyleSheet.create({ formula: { flexShrink: 1, maxWidth: '100%', marginVertical: 2 } });
