import { MATH_TYPE } from '@/foundation/questionContent';
import { KatexMathText } from '@/ui/KatexMathText';
import { QuestionContent } from '@/ui/QuestionContent';
import type { AnswerProps, QuestionKind } from '../types';
import { useExam, usePdfRoute } from '../useExam';
import { limitOf, Options, pick, type Picks } from './Options';

const isGiven: QuestionKind<Picks>['isGiven'] = (picks) => !!picks?.length;

/** With as many picks as there are right answers, the oldest gives way. */
function TextOptions(props: AnswerProps<Picks>) {
  const { question, onAnswer } = props;
  const limit = limitOf(question.answers);
  return (
    <Options
      {...props}
      marks={['check-circle', 'circle']}
      role={limit > 1 ? 'checkbox' : 'radio'}
      onPick={(option) =>
        onAnswer((now) => pick(now, option, (picks) => (picks.length < limit ? picks : picks.slice(1))))
      }
      renderOption={({ name }) => <KatexMathText text={name} isMath={question.mathType?.key === MATH_TYPE.Math.key} />}
    />
  );
}

/** With as many picks as there are right answers, one has to go before another can come. */
function FormulaOptions(props: AnswerProps<Picks>) {
  const { question, onAnswer } = props;
  const { onViewImage } = useExam();
  const route = usePdfRoute();
  const limit = limitOf(question.answers);
  return (
    <Options
      {...props}
      marks={['check-square', 'square']}
      role="checkbox"
      onPick={(option) => onAnswer((now) => pick(now, option, (picks) => (picks.length < limit ? picks : null)))}
      renderOption={({ file, textOptions }) => (
        <QuestionContent
          file={file}
          textOptions={textOptions}
          route={route}
          onImage={() => file && onViewImage([file], 0)}
        />
      )}
    />
  );
}

export const choice: QuestionKind<Picks> = { isGiven, Answer: TextOptions };
export const choiceNew: QuestionKind<Picks> = { isGiven, Answer: FormulaOptions };
