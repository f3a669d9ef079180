import { Line, PiecesOfPart } from '../contents';
import type { AnswerProps, QuestionKind } from '../types';
import { limitOf, Options, pick, type Picks } from './Options';

const isGiven: QuestionKind<Picks>['isGiven'] = (picks) => !!picks?.length;

/** If as many options are picked as are right, a new one replaces the oldest. */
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
      renderOption={({ name }) => <Line text={name} of={question} />}
    />
  );
}

/** If as many options are picked as are right, one has to be removed before another can be picked. */
function FormulaOptions(props: AnswerProps<Picks>) {
  const { question, onAnswer } = props;
  const limit = limitOf(question.answers);
  return (
    <Options
      {...props}
      marks={['check-square', 'square']}
      role="checkbox"
      onPick={(option) => onAnswer((now) => pick(now, option, (picks) => (picks.length < limit ? picks : null)))}
      renderOption={(option) => <PiecesOfPart part={option} />}
    />
  );
}

export const choice: QuestionKind<Picks> = { isGiven, Answer: TextOptions };
export const choiceNew: QuestionKind<Picks> = { isGiven, Answer: FormulaOptions };
