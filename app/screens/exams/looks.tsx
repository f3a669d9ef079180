import type { ComponentType } from 'react';
import type { ExamQuestion } from '@/foundation/records';
import { type ContentSegment, MATH_TYPE } from '@/foundation/questionContent';
import { strings } from '@/foundation/translator';
import { KatexMathText } from '@/ui/KatexMathText';
import { QuestionContent } from '@/ui/QuestionContent';
import { inPieces, inTexts, sectionViews, sectionViewsNew } from '@/views/exam/sections';
import { useExam, usePdfRoute } from '@/views/exam/useExam';

/** What the sheet offers: a question by its answer, one of its answers, or a piece of one. */
export type Choice = Partial<ExamQuestion & ContentSegment> & { readonly key: string; readonly name?: string };

export interface Look {
  writing: typeof inTexts;
  sectionViews: typeof sectionViews;
  /** Title and text of what is said when the time is up. */
  timeOut: () => readonly [title: string, text: string];
  /** In the sheet from which an answer is chosen: the question, and each answer. */
  Asked: ComponentType<{ question: ExamQuestion }>;
  Offered: ComponentType<{ choice: Choice; question: ExamQuestion }>;
}

const isMath = ({ mathType }: Pick<ExamQuestion, 'mathType'>) => mathType?.key === MATH_TYPE.Math.key;

export const textLook: Look = {
  writing: inTexts,
  sectionViews,
  timeOut: () => [strings('timeOut'), strings('yourWorkAutoSubmitted')],
  Asked: ({ question }) => <KatexMathText text={question.question} isMath={isMath(question)} />,
  Offered: ({ choice, question }) => (
    <KatexMathText
      text={typeof choice.answerText === 'string' && choice.answerText ? choice.answerText : choice.name}
      isMath={isMath(choice.mathType ? choice : question)}
    />
  ),
};

export const formulaLook: Look = {
  writing: inPieces,
  sectionViews: sectionViewsNew,
  // The school has it in English only.
  timeOut: () => ['TIME OUT', 'Your work auto submitted'],
  Asked: ({ question }) => <QuestionContent textOptions={question.textQuestions} />,
  Offered: FormulaChoice,
};

function FormulaChoice({ choice }: { choice: Choice }) {
  const { onViewImage } = useExam();
  const route = usePdfRoute();
  const { answerOptions, answerFiles } = choice;
  const isPiece = !!choice.type && 'value' in choice;
  return (
    <>
      <QuestionContent isAnswer textOptions={isPiece ? [choice] : answerOptions} />
      {answerFiles?.map((file, index) => (
        <QuestionContent key={file.key} file={file} route={route} onImage={() => onViewImage(answerFiles, index)} />
      ))}
    </>
  );
}
