import { type ComponentType, memo } from 'react';
import type { QuestionCopy } from '@/foundation/records';
import { AnswerBox } from '../questions/AnswerBox';
import type { ContentProps } from './contents';
import { ExamFileItem } from './ExamFileItem';
import type { QuestionKind, Writing } from './types';
import { useAnswer } from './useAnswer';
import { useExam } from './useExam';

interface AskedProps {
  writing: Writing;
  question: QuestionCopy;
  index: number;
  Details?: ComponentType<ContentProps>;
}

/** Memoized, since each letter of a written answer draws the card again. */
const Asked = memo(function Asked({ writing, question, index, Details }: AskedProps) {
  const { onViewImage } = useExam();
  const { files } = question;
  return (
    <>
      <writing.QuestionHeader question={question} num={index + 1} />
      {Details && <Details question={question} />}
      {files?.map((file, place) => (
        <ExamFileItem key={file.key} file={file} onImage={() => onViewImage(files, place)} />
      ))}
    </>
  );
});

interface Props<Answer> extends Omit<AskedProps, 'Details'> {
  kind: QuestionKind<Answer>;
  all: readonly QuestionCopy[];
}

/** A question with its files and its answer. Answered questions have another colour. */
export function QuestionCard<Answer>({ kind, all, ...asked }: Props<Answer>) {
  const { question } = asked;
  const { examViewOnly } = useExam();
  const given = useAnswer<Answer>(question);
  return (
    <AnswerBox isGiven={kind.isGiven(given.answer, question)}>
      <Asked {...asked} Details={kind.Details} />
      <kind.Answer question={question} all={all} {...given} disabled={examViewOnly} />
    </AnswerBox>
  );
}
