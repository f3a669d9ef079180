/*
 * Frames the text of a set with `SetCard` and lists its questions below, each with its number and
 * options.
 */
import { TRUE_FALSE } from '@/foundation/tables/examTables';
import { AnswerBox } from '@/views/questions/AnswerBox';
import { Numbered } from './Numbered';
import { Options } from './Options';
import { SetCard } from './SetCard';
import { isAnswered, type SectionProps } from './taking';

/** A text with questions. Those with segments are statements, which are true or false. */
export const ReadingSection = ({ set }: SectionProps) => (
  <SetCard set={set} has={['title', 'picture', 'richName', 'topic', 'topicPicture']}>
    {set.questions.map((question, place) => {
      // An empty list counts as no segments, so such a question uses its own `questions` as
      // options. `Numbered` makes the same check to decide between segments and plain text.
      const isStatement = !!question.textQuestions?.length;
      return (
        <AnswerBox key={question.key} isGiven={isAnswered(question)}>
          <Numbered question={question} place={place} />
          <Options set={set} question={question} options={isStatement ? TRUE_FALSE : question.questions} />
        </AnswerBox>
      );
    })}
  </SetCard>
);
