/*
 * Draws the questions of a set as pairs of a question and a slot, sorted by `page_key`. A touch on
 * a slot passes all questions of the set to `offer`, because the answers are stored on the
 * questions themselves. The chosen entry comes back in `studentAnswer`, and its `answerOptions`
 * fill the slot.
 */
import { StyleSheet, View } from 'react-native';
import { orderByAsc } from '@/foundation/commonUtils';
import { strings } from '@/foundation/translator';
import { chosenOf } from '@/stores/placementTest/choosing';
import { Asked } from '@/ui/Question';
import { QuestionContent } from '@/ui/QuestionContent';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { AnswerSlot } from '@/views/questions/AnswerSlot';
import { SetCard } from './SetCard';
import { isAnswered, type SectionProps, useTaking } from './taking';

/** Each question has to be matched with the answer to one of them. */
export function MatchingSection({ set }: SectionProps) {
  const { offer } = useTaking();
  return (
    <SetCard set={set} has={['title', 'picture', 'richName', 'topic', 'topicPicture']}>
      {orderByAsc(set.questions, 'page_key').map((question) => {
        // With no answer `chosen` is undefined, so the slot gets no content and has just its
        // prompt. An entry already matched elsewhere is still offered, since `set.questions` is
        // passed unfiltered.
        const [chosen] = chosenOf(question.studentAnswer);
        return (
          <AnswerBox key={question.key} isGiven={isAnswered(question)} style={styles.pair}>
            <Asked style={styles.asked}>
              <QuestionContent textOptions={question.textQuestions} />
            </Asked>
            <View style={styles.answer}>
              <AnswerSlot prompt={`(${strings('chooseAnAnswer')})`} onPress={() => offer(set, question, set.questions)}>
                {chosen && <QuestionContent textOptions={chosen.answerOptions} />}
              </AnswerSlot>
            </View>
          </AnswerBox>
        );
      })}
    </SetCard>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  // A long question stands above its answer.
  asked: { flexGrow: 1, flexShrink: 1, minWidth: 90, maxWidth: '100%' },
  // Room for the words that ask for an answer.
  answer: { flexGrow: 1, flexShrink: 1, flexBasis: 170 },
});
