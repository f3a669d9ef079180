import { StyleSheet, View } from 'react-native';
import { type ContentSegment, MATH_TYPE } from '@/foundation/questionContent';
import type { Keyed, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, CORRECT, HOVERED } from './accent';
import { Icon } from './Icon';
import { Answers } from './Question';
import { QuestionContent } from './QuestionContent';
import { sharedStyles } from './sharedStyles';
import { Text } from './Text';
import { Touchable } from './Touchable';

export interface AnswerChoice extends Keyed {
  readonly name?: Maybe<string>;
  /** The name as TeX. */
  readonly equation?: Maybe<string>;
  /** Set on the selected answer after it was checked. */
  readonly isCorrect?: Maybe<boolean>;
}

interface Props<Choice> {
  answers: readonly Choice[];
  /** In a test, `choice` is also a segment of question content. */
  onAnswer?: (choice: Choice & Partial<ContentSegment>) => void;
  selectedAnswer?: Maybe<AnswerChoice>;
  /** The answer was checked, so no other can be chosen. */
  isChecked?: boolean;
  /** After a wrong answer the student can choose again. */
  repeats?: boolean;
  /** Only shows which answer was chosen, not whether it is right. */
  isTest?: boolean;
  /** The key of the question's `mathType`. */
  mathType?: number;
}

/** The choices of one question. */
export function AnswerChoiceList<Choice extends AnswerChoice>({ answers, selectedAnswer, ...rest }: Props<Choice>) {
  const { onAnswer, isChecked, repeats, isTest, mathType } = rest;

  function draw(answer: Choice, index: number) {
    const isPicked = selectedAnswer?.key === answer.key;
    const isCorrect = isTest || !isPicked ? undefined : (selectedAnswer?.isCorrect ?? undefined);
    const filled = isTest ? isPicked && ACCENT : isCorrect !== undefined && (isCorrect ? CORRECT : THEME.COLOR_WRONG);
    const color = filled ? THEME.WHITE : THEME.TEXT;
    const choice = isTest
      ? { ...answer, type: { key: mathType ?? MATH_TYPE.Text.key }, text: answer.equation || answer.name }
      : answer;
    return (
      <Touchable
        key={index}
        role="radio"
        aria-checked={isPicked}
        disabled={!isTest && ((isPicked && !repeats) || isChecked)}
        onPress={() => onAnswer?.(choice)}
        style={({ hovered }) => [
          sharedStyles.shadowSmall,
          styles.card,
          hovered && HOVERED,
          filled && { backgroundColor: filled, borderColor: filled },
        ]}
      >
        {isTest && mathType === MATH_TYPE.Math.key ? (
          <QuestionContent textOptions={[choice]} textStyle={{ color }} />
        ) : (
          <Text color={color} style={styles.name}>
            {answer.name}
          </Text>
        )}
        {isCorrect !== undefined && (
          <View accessible role="img" aria-label={strings(isCorrect ? 'rightAnswer' : 'wrongAnswer')}>
            <Icon name={isCorrect ? 'check' : 'x'} size={20} color={color} />
          </View>
        )}
      </Touchable>
    );
  }
  return answers.length ? <Answers>{answers.map(draw)}</Answers> : null;
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    marginHorizontal: THEME.BODY_HORIZONTAL,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    paddingVertical: 13,
    borderWidth: 1.5,
    borderColor: THEME.WHITE,
    borderRadius: THEME.RADIUS,
    backgroundColor: THEME.WHITE,
  },
  name: { flex: 1, fontSize: THEME.FONT_H7 },
});
