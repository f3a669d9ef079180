/*
 * Shows sentences sorted by `shuffleOrder`, whose gaps are filled from a bank collected over the
 * whole set. The whole box and the gap inside it share one handler, so a touch on either offers
 * the bank.
 */
import { orderByAsc, shuffleArray } from '@/foundation/commonUtils';
import { chosenOf } from '@/stores/placementTest/choosing';
import { PressArea } from '@/ui/PressArea';
import { QuestionContent } from '@/ui/QuestionContent';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { SetCard } from './SetCard';
import { isAnswered, type SectionProps, useTaking } from './taking';

/** Sentences with gaps, and one list with the missing words of all of them. */
export function WordBankSection({ set }: SectionProps) {
  const { offer } = useTaking();
  // Takes the first gap of each question; one without a gap adds nothing, since `flatMap` drops
  // the empty list.
  const bank = set.questions.flatMap(({ textQuestions }) => textQuestions?.find(({ isFill }) => isFill) ?? []);
  return (
    <SetCard set={set} has={['title', 'picture', 'topic', 'topicPicture']}>
      {orderByAsc(set.questions, 'shuffleOrder').map((question, place) => {
        // Shuffled anew at each press, so the order of the words doesn't follow the order of the
        // questions.
        const choose = () => offer(set, question, shuffleArray(bank));
        return (
          <PressArea key={question.key} onPress={choose}>
            <AnswerBox isGiven={isAnswered(question)}>
              <QuestionContent
                fillTheBlank
                textOptions={question.textQuestions}
                indexField={place}
                selectedAnswer={chosenOf(question.studentAnswer)[0]}
                onPress={choose}
              />
            </AnswerBox>
          </PressArea>
        );
      })}
    </SetCard>
  );
}
