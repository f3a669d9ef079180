import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, HOVERED } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { useAsked } from '@/ui/Question';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { Verdict } from './Verdict';

interface Props {
  /** The number of the slot, from 1. */
  num?: number;
  /** Shown as long as there is no answer. */
  prompt: string;
  /** Opens the answers to choose from. */
  onPress: () => unknown;
  disabled?: boolean;
  /** Whether the answer is right, for people who look at the answers. */
  isRight?: boolean;
  /** The right answer, for people who look at the answers. */
  model?: ReactNode;
  /** The chosen answer. */
  children?: ReactNode;
  /** Its files. Each is a button, so they stand beside that of the slot. */
  files?: ReactNode;
}

/** A slot for an answer. A press opens the answers to choose from. */
export function AnswerSlot({ num, prompt, onPress, disabled, isRight, model, children, files }: Props) {
  const [numId, ownId, asked] = [useId(), useId(), useAsked()];
  return (
    <View style={styles.row}>
      {num !== undefined && (
        <Text id={numId} kind="strong" style={[styles.num, model ? styles.beside : null]}>{`${num}.`}</Text>
      )}
      <View style={styles.answer}>
        <Touchable
          id={ownId}
          aria-labelledby={[asked, num !== undefined && numId, ownId].filter(Boolean).join(' ')}
          disabled={disabled}
          onPress={onPress}
          style={({ hovered }) => [styles.slot, children ? styles.filled : null, hovered && HOVERED]}
        >
          {isRight !== undefined && <Verdict isRight={isRight} />}
          <View style={styles.answer}>{children || <Text color={ACCENT}>{prompt}</Text>}</View>
          {!disabled && <Icon name="chevron-down" size={20} color={ACCENT} />}
        </Touchable>
        {files}
        {model && <ModelAnswer>{model}</ModelAnswer>}
      </View>
    </View>
  );
}

/** The right answer, beside the student's. */
export const ModelAnswer = ({ children }: { children: ReactNode }) => (
  <View style={styles.model}>
    <Text kind="label">{`${strings('answer')}:`}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  num: { minWidth: 20 },
  // Beside the student's answer, not the right one below it.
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
  answer: { flex: 1, gap: 6 },
  model: { gap: 4, padding: 12, borderRadius: THEME.CARD_RADIUS, backgroundColor: THEME.ANSWER_BG },
});
