/*
 * Draws a pool of numbered answers for each question, and below it as many fields as there are
 * answers. A touch on a field passes all answers and the key of that field to `offer`. What was
 * placed comes back in `studentAnswer`, where each field looks up its own entry.
 */
import { StyleSheet, View } from 'react-native';
import { orderByAsc } from '@/foundation/commonUtils';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { chosenOf } from '@/stores/placementTest/choosing';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { AnswerSlot } from '@/views/questions/AnswerSlot';
import { SetCard } from './SetCard';
import { type SectionProps, useTaking } from './taking';

/** Questions with several fields, for example to put the words of a sentence in order. */
export function MultiFieldSection({ set }: SectionProps) {
  const { offer } = useTaking();
  return (
    <SetCard set={set} has={['title', 'picture', 'richName', 'topicPicture']}>
      {orderByAsc(set.questions, 'shuffleOrder').map((question) => {
        // The pool and the fields run over this one sorted list, so their numbers agree and the
        // key of an answer doubles as the key of the field at its position. Sorting the two
        // differently would break that link.
        const answers = orderByAsc(question.answers, 'shuffleOrder');
        const chosen = chosenOf(question.studentAnswer);
        return (
          <View key={question.key} style={styles.question}>
            <View style={styles.pool}>
              {answers.map(({ key, textOptions }, place) => (
                <View key={key} style={styles.answer}>
                  <QuestionContent textOptions={textOptions} propStyle={styles.pieces} />
                  <Text kind="note">{`(${place + 1})`}</Text>
                </View>
              ))}
            </View>
            {answers.map(({ key }, place) => {
              // An entry belongs to the field named by `answerFieldKey`, not by its own `key`.
              // With the answers "one" and "two", an entry with key "one" and `answerFieldKey`
              // "two" fills field 2, while field 1 keeps its prompt. The box is marked per field,
              // so a half-filled question shows which fields are still open.
              const inField = chosen.find(({ answerFieldKey }) => answerFieldKey === key);
              return (
                <AnswerBox key={key} isGiven={!!inField} style={styles.field}>
                  <AnswerSlot
                    num={place + 1}
                    prompt={`(${strings('chooseAnAnswer')})`}
                    onPress={() => offer(set, question, answers, key)}
                  >
                    {inField && <QuestionContent textOptions={inField.textOptions} />}
                  </AnswerSlot>
                </AnswerBox>
              );
            })}
          </View>
        );
      })}
    </SetCard>
  );
}

const styles = StyleSheet.create({
  question: { gap: 8 },
  pool: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, paddingVertical: 4 },
  answer: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.BACKGROUND_INPUT,
  },
  // As wide as its content.
  pieces: { flex: -1 },
  field: { padding: 8 },
});
