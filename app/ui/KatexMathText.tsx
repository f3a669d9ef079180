import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { texOf } from '@/foundation/questionContent';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { formulaPage } from '@/platform/formulas';
import { WebPage } from '@/platform/webPage';
import { RichText } from './RichText';
import { Text } from './Text';
import { untilClosed } from './untilClosed';

interface Props {
  /** TeX with `isMath`, else HTML. */
  text?: Maybe<string>;
  isMath?: boolean;
  /** Of the HTML. */
  textStyle?: StyleProp<TextStyle>;
}

/** A question or an answer that is either a formula or a text. */
export const KatexMathText = ({ text, isMath, textStyle }: Props) =>
  isMath ? <FormulaPage tex={texOf(text ?? '')} /> : <RichText html={text} style={[styles.text, textStyle]} />;

/** A page that comes again has its height at once. */
const heights = new Map<string, number>();
const USUAL = 34;

function FormulaPage({ tex }: { tex: string }) {
  const [page, setPage] = useState<{ tex: string; html?: string }>();
  const [height, setHeight] = useState(heights.get(tex) ?? USUAL);
  useEffect(() => {
    const typeset = formulaPage(tex).catch(() => undefined);
    return untilClosed(typeset, (html) => setPage({ tex, html }));
  }, [tex]);

  function measure(message: string) {
    const measured = Number(message);
    if (!(measured > 0)) return;
    heights.set(tex, measured);
    setHeight(measured);
  }
  if (page?.tex === tex && !page.html) return <Text style={styles.text}>{tex}</Text>;
  return (
    // Whoever touches a formula means the answer that it stands in.
    <View style={[styles.page, { height }]}>
      {page?.html && page.tex === tex && (
        <WebPage source={{ html: page.html }} label={tex} scrolls={false} onMessage={measure} style={styles.formula} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: THEME.FONT_H7 },
  page: { width: '100%', pointerEvents: 'none' },
  formula: { flex: 1, backgroundColor: 'transparent' },
});
