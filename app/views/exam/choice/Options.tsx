import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ExamOption, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon, type IconName } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import type { AnswerProps } from '../types';
import { useExam } from '../useExam';

export type Picks = readonly ExamOption[];

/** How many may be picked at once. */
export const limitOf = (options: Maybe<readonly ExamOption[]>) =>
  (options ?? []).filter(({ isCorrect }) => isCorrect).length;

/** The picks after a touch on an option: one that is among them goes, another comes last. */
export function pick(picks: Maybe<Picks>, option: ExamOption, makeRoom: (picks: Picks) => Maybe<Picks>) {
  const now = picks ?? [];
  if (now.some(({ key }) => key === option.key)) return now.filter(({ key }) => key !== option.key);
  const others = makeRoom(now);
  return others ? [...others, option] : picks;
}

interface Props extends AnswerProps<Picks> {
  /** Before each option: filled when it is picked. */
  marks: readonly [picked: IconName, free: IconName];
  role: 'radio' | 'checkbox';
  onPick: (option: ExamOption) => void;
  renderOption: (option: ExamOption) => ReactNode;
}

export function Options({ question, answer, marks, role, disabled, onPick, renderOption }: Props) {
  const { examViewOnly } = useExam();
  return (
    <View role={role === 'radio' ? 'radiogroup' : 'group'} style={styles.options}>
      {question.answers?.map((option) => {
        const isPicked = !!answer?.some(({ key }) => key === option.key);
        return (
          <Touchable
            key={option.key}
            role={role}
            aria-checked={isPicked}
            disabled={disabled}
            onPress={() => onPick(option)}
            style={({ hovered }) => [styles.option, isPicked && styles.picked, hovered && styles.hovered]}
          >
            <Icon name={marks[isPicked ? 0 : 1]} color={isPicked ? ACCENT : THEME.SUB_TITLE} />
            <View style={styles.content}>{renderOption(option)}</View>
            {examViewOnly && option.isCorrect && (
              <View accessible role="img" aria-label={strings('rightAnswer')}>
                <Icon name="check" color={THEME.COLOR_CORRECT} />
              </View>
            )}
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  options: { gap: 8 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderColor: THEME.WHITE,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
  },
  picked: { borderColor: ACCENT },
  hovered: { borderColor: ACCENT },
  content: { flex: 1 },
});
