import type { ComponentType } from 'react';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { choice, choiceNew } from './choice';
import { ExamQuestionHeader, ExamQuestionHeaderNew } from './ExamQuestionHeader';
import { questionList } from './questionList';
import type { SectionViewProps, Writing } from './types';

/** Each question is one text, or one formula. */
export const inTexts: Writing = {
  SectionHeader: ({ section: { question, mathType, point, score }, num }) => (
    <ExamQuestionHeader isSection num={num} question={question} mathType={mathType} point={point} score={score} />
  ),
  QuestionHeader: ({ question: { question, mathType, point }, num }) => (
    <ExamQuestionHeader question={question} mathType={mathType} point={point} num={num} />
  ),
};

/** Questions come in pieces, texts and formulas. */
export const inPieces: Writing = {
  SectionHeader: ({ section: { question, point, score }, num }) => (
    <ExamQuestionHeaderNew isSection num={num} question={question} point={point} score={score} />
  ),
  QuestionHeader: ({ question: { textQuestions, point }, num }) => (
    <ExamQuestionHeaderNew textOptions={textQuestions} point={point} num={num} />
  ),
};

type SectionViews = Readonly<Record<number, ComponentType<SectionViewProps> | undefined>>;

/** The view of each kind of section, by the key of the kind. */
export const sectionViews: SectionViews = {
  [EXAM_OBJ.MCQ.key]: questionList(inTexts, choice),
};

export const sectionViewsNew: SectionViews = {
  [EXAM_OBJ.MCQ.key]: questionList(inPieces, choiceNew),
};
