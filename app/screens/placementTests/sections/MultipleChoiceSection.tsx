/*
 * Stacks a numbered question, its picture if it has one, and its options, which come from
 * `question.questions`. Pressing an option reaches the page through `Options`.
 */
import { AnswerBox } from '@/views/questions/AnswerBox';
import { Numbered } from './Numbered';
import { Options } from './Options';
import { SetCard } from './SetCard';
import { firstFile, isAnswered, type SectionProps } from './taking';
import { TestPicture } from './TestPicture';

export const MultipleChoiceSection = ({ set }: SectionProps) => (
  <SetCard set={set}>
    {set.questions.map((question, place) => {
      // Undefined if the first file has no `downloadUrl`, and then no picture is drawn.
      const picture = firstFile(question.files);
      return (
        <AnswerBox key={question.key} isGiven={isAnswered(question)}>
          <Numbered question={question} place={place} />
          {picture && <TestPicture file={picture} />}
          <Options set={set} question={question} options={question.questions} />
        </AnswerBox>
      );
    })}
  </SetCard>
);
