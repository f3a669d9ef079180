/*
 * Shows a matching section in three columns: the numbered questions, the lettered answers, and a
 * slot for each question. `matching` takes a way of writing and a rule for what is right, and
 * returns a component, so it belongs at module level: a new call gives a new component type, which
 * React would mount afresh. A press on a slot opens the sheet with all questions as choices, and
 * the chosen question itself becomes the answer.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { QuestionCopy } from '@/foundation/records';
import { khChar } from '@/foundation/tables/examTables';
import { SURFACES } from '@/foundation/theme';
import { currentLocale, strings } from '@/foundation/translator';
import { Asked, QuestionFrame } from '@/ui/Question';
import { Text } from '@/ui/Text';
import { AnswerSlot } from '../../questions/AnswerSlot';
import { SmallFiles } from '../contents';
import { SectionFrame } from '../SectionFrame';
import { SectionPage } from '../SectionPage';
import { coveredByTopic, TopicSheet } from '../TopicSheet';
import type { SectionViewProps, Writing } from '../types';
import { useAnswer } from '../useAnswer';
import { useExam } from '../useExam';

/** Whether the answer of one question is also right for another. */
export type IsRight = (picked: QuestionCopy, question: QuestionCopy) => boolean;

/** "A", "B" and so on. After the last letter, the number. */
function letterOf(place: number): string {
  // Places start at 0, so the fallback adds 1: place 33 gives "34" when the table has no entry for
  // it.
  const letter = khChar[place];
  if (!letter) return String(place + 1);
  return currentLocale === 'kh' ? letter.text : letter.en_text;
}

/** Makes the view of a section in which each question has to be matched with an answer. */
export const matching = (writing: Writing, isRight: IsRight) =>
  function Matching({ section, data }: SectionViewProps) {
    // The columns go through `data` in the same order, so a place stands for the same question in
    // each of them, as number in A and C and as letter in B.
    return (
      <SectionFrame writing={writing} section={section}>
        {(top) => (
          <>
            <SectionPage isEmpty={!data.length} covered={coveredByTopic(section)}>
              {top}
              <Column title="A">
                {data.map((question, place) => (
                  <View key={question.key}>
                    <Asked id={question.key}>
                      <writing.Question question={question} label={`${place + 1}.`} />
                    </Asked>
                    <SmallFiles files={question.files} />
                  </View>
                ))}
              </Column>
              <Column title="B">
                {data.map((question, place) => (
                  <writing.Choice
                    key={question.key}
                    choice={question}
                    question={question}
                    label={`${letterOf(place)}.`}
                  />
                ))}
              </Column>
              <Column title="C">
                {data.map((question, place) => (
                  <QuestionFrame key={question.key} id={question.key}>
                    <Match writing={writing} question={question} all={data} place={place} isRight={isRight} />
                  </QuestionFrame>
                ))}
              </Column>
            </SectionPage>
            <TopicSheet section={section} />
          </>
        )}
      </SectionFrame>
    );
  };

const Column = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.column}>
    <Text kind="heading">{title}</Text>
    {children}
  </View>
);

interface MatchProps {
  writing: Writing;
  question: QuestionCopy;
  /**
   * The questions of the section, each offered as a possible answer.
   */
  all: readonly QuestionCopy[];
  /**
   * Counted from 0. The slot shows it plus 1, like the label in column A.
   */
  place: number;
  /**
   * Asked just when the exam is being looked at and there is an answer.
   */
  isRight: IsRight;
}

/** The slot for the answer to a question. What is stored is the question that the chosen answer belongs to. */
function Match({ writing: { Choice }, question, all, place, isRight }: MatchProps) {
  const { examViewOnly, fetchSelectOpenModal } = useExam();
  const { answer, onAnswer } = useAnswer<QuestionCopy>(question);
  // Returns the present answer itself when the same question is picked again, so that nothing has
  // changed and nothing new is saved. Keys are compared because an answer read from storage can be
  // another object than the one in `all`.
  const choose = (picked: QuestionCopy) => onAnswer((now) => (now?.key === picked.key ? now : picked));
  // While the exam is being taken, `isRight` is undefined and the slot shows no verdict. For
  // someone who only looks, an empty slot has no verdict either, but the right answer is shown in
  // every slot.
  return (
    <AnswerSlot
      num={place + 1}
      prompt={strings('chooseAnAnswer')}
      disabled={examViewOnly}
      onPress={() => fetchSelectOpenModal(choose, all, question)}
      isRight={examViewOnly && answer ? isRight(answer, question) : undefined}
      files={answer && <Choice choice={answer} question={question} part="files" />}
      model={examViewOnly && <Choice choice={question} question={question} />}
    >
      {answer && <Choice choice={answer} question={question} part="words" />}
    </AnswerSlot>
  );
}

const styles = StyleSheet.create({
  column: { ...SURFACES.card, gap: 10, padding: 14 },
});
