import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { Verdict } from './Verdict';

interface Props {
  /** From 1. */
  num?: number;
  /** Says what to do as long as there is no answer. */
  prompt: string;
  /** Lets the person choose. */
  onPress: () => unknown;
  disabled?: boolean;
  /** For who looks at the answers. */
  isRight?: boolean;
  /** The right answer, for the same. */
  model?: ReactNode;
  /** What was chosen. */
  children?: ReactNode;
}

/** The place of an answer that is chosen from others, which open over the page. */
export const AnswerSlot = ({ num, prompt, onPress, disabled, isRight, model, children }: Props) => (
  <View style={styles.row}>
    {num !== undefined && <Text kind="strong" style={[styles.num, model ? styles.beside : null]}>{`${num}.`}</Text>}
    <View style={styles.answer}>
      <Touchable
        disabled={disabled}
        onPress={onPress}
        style={({ hovered }) => [styles.slot, children ? styles.filled : null, hovered && styles.hovered]}
      >
        {isRight !== undefined && <Verdict isRight={isRight} />}
        <View style={styles.answer}>{children || <Text color={ACCENT}>{prompt}</Text>}</View>
        {!disabled && <Icon name="chevron-down" size={20} color={ACCENT} />}
      </Touchable>
      {model && <ModelAnswer>{model}</ModelAnswer>}
    </View>
  </View>
);

/** The right answer beside the given one. */
export const ModelAnswer = ({ children }: { children: ReactNode }) => (
  <View style={styles.model}>
    <Text kind="label">{`${strings('answer')}:`}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  num: { minWidth: 20 },
  // Not of the model below it.
  beside: { alignSelf: 'flex-start', marginTop: 13 },
  slot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: THEME.SUB_TITLE,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  filled: { borderStyle: 'solid', borderColor: THEME.BORDER_LIGHT_COLOR },
  hovered: { borderColor: ACCENT },
  answer: { flex: 1, gap: 6 },
  model: { gap: 4, padding: 12, borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.ANSWER_BG },
});
