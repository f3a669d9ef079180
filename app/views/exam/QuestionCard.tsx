/*
 * Joins a question's text, details and files with the answer control of its kind. `QuestionCard`
 * reads the current answer and passes it to the kind, which judges whether it counts as given and
 * draws the control. `Task` gets nothing of the answer, so it can stay as it is while the answer
 * changes.
 */
import { type ComponentType, memo } from 'react';
import type { QuestionCopy } from '@/foundation/records';
import { Asked } from '@/ui/Question';
import { AnswerBox } from '../questions/AnswerBox';
import type { ContentProps } from './contents';
import { ExamFileItem } from './ExamFileItem';
import type { QuestionKind, Writing } from './types';
import { useAnswer } from './useAnswer';
import { useExam } from './useExam';

interface TaskProps {
  writing: Writing;
  question: QuestionCopy;
  /**
   * Counts from 0; the header shows one more.
   */
  index: number;
  Details?: ComponentType<ContentProps>;
}

/** Memoized, since each letter of a written answer draws the card again. */
const Task = memo(function Task({ writing, question, index, Details }: TaskProps) {
  const { onViewImage } = useExam();
  const { files } = question;
  return (
    <>
      <Asked>
        <writing.QuestionHeader question={question} num={index + 1} />
      </Asked>
      {Details && <Details question={question} />}
      {files?.map((file, place) => (
        <ExamFileItem key={file.key} file={file} onImage={() => onViewImage(files, place)} />
      ))}
    </>
  );
});

interface Props<Answer> extends Omit<TaskProps, 'Details'> {
  kind: QuestionKind<Answer>;
  all: readonly QuestionCopy[];
}

/** A question with its files and its answer. Answered questions have another colour. */
export function QuestionCard<Answer>({ kind, all, ...task }: Props<Answer>) {
  // `task` holds just `writing`, `question` and `index`. The memo of `Task` compares them by
  // identity, so a question copied anew on each render would defeat it.
  const { question } = task;
  const { examViewOnly } = useExam();
  const given = useAnswer<Answer>(question);
  // `disabled` stands after the spread of `given` below, so nothing in there can override it.
  return (
    <AnswerBox isGiven={kind.isGiven(given.answer, question)}>
      <Task {...task} Details={kind.Details} />
      <kind.Answer question={question} all={all} {...given} disabled={examViewOnly} />
    </AnswerBox>
  );
}
