/*
 * Lets the student answer by touching one of several pictures. The options come from
 * `question.questions`, sorted by `shuffleOrder`, and a touch hands the option to `choose`. The
 * picked look is derived from `studentAnswer` on each render, so no selection is kept here.
 */
import { StyleSheet } from 'react-native';
import { orderByAsc } from '@/foundation/commonUtils';
import { THEME } from '@/foundation/theme';
import { chosenOf } from '@/stores/placementTest/choosing';
import { HOVERED } from '@/ui/accent';
import { Picture } from '@/ui/Picture';
import { Answers } from '@/ui/Question';
import { Touchable } from '@/ui/Touchable';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { Numbered } from './Numbered';
import { SetCard } from './SetCard';
import { isAnswered, type SectionProps, useTaking } from './taking';

export function PictureChoiceSection({ set }: SectionProps) {
  const { choose } = useTaking();
  return (
    <SetCard set={set}>
      {set.questions.map((question, place) => (
        <AnswerBox key={question.key} isGiven={isAnswered(question)}>
          <Numbered question={question} place={place} />
          <Answers style={styles.pictures}>
            {orderByAsc(question.questions, 'shuffleOrder').map((option) => {
              // Just the first chosen entry counts, as these are radio buttons with one answer.
              const isPicked = chosenOf(question.studentAnswer)[0]?.key === option.key;
              return (
                <Touchable
                  key={option.key}
                  role="radio"
                  aria-checked={isPicked}
                  aria-label={option.name ?? undefined}
                  onPress={() => choose(set, question, option)}
                  style={({ hovered }) => [styles.picture, hovered && HOVERED, isPicked && styles.picked]}
                >
                  <Picture source={option.file?.downloadUrl} fit="contain" width="100%" height="100%" />
                </Touchable>
              );
            })}
          </Answers>
        </AnswerBox>
      ))}
    </SetCard>
  );
}

/**
 * The border is 3 wide in both states and merely changes its colour, so picking doesn't move the
 * pictures. Two tiles fit in a row: at a width of 400 they take 188 each, 386 with the gap. From
 * about 425 on, `maxWidth` stops their growth.
 */
const styles = StyleSheet.create({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  picture: {
    width: '47%',
    maxWidth: 200,
    aspectRatio: 1,
    padding: 8,
    borderWidth: 3,
    borderColor: THEME.WHITE,
    borderRadius: 16,
    backgroundColor: THEME.WHITE,
  },
  picked: { borderColor: THEME.ACTIVE, backgroundColor: THEME.ACTIVE },
});
