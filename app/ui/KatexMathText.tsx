import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { MathText } from './MathText';
import { RichText } from './RichText';

interface Props {
  /** TeX if `isMath`, otherwise HTML. */
  text?: Maybe<string>;
  isMath?: boolean;
  /** Only applies to HTML. */
  textStyle?: StyleProp<TextStyle>;
}

/** Shows a question or an answer, which is either a formula or a text. */
export const KatexMathText = ({ text, isMath, textStyle }: Props) =>
  isMath ? (
    <View style={styles.formula}>
      <MathText math={text ?? ''} isInline errorColor="#f00" style={styles.math} />
    </View>
  ) : (
    <RichText html={text} style={[styles.text, textStyle]} />
  );

const styles = StyleSheet.create({
  text: { fontSize: THEME.FONT_H7 },
  formula: { flexDirection: 'row', width: '100%', padding: 4 },
  math: { fontSize: 18 },
});
