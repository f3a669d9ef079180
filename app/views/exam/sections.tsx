/*
 * Decides which component shows which kind of section. There are two tables with the same keys:
 * `sectionViews` writes questions as one text or formula, `sectionViewsNew` as lists of segments.
 * The components are made once, when the module loads, so a lookup gives the same component each
 * time and React keeps its state between renders.
 */
import type { ComponentType } from 'react';
import type { ExamQuestion } from '@/foundation/records';
import { EXAM_OBJ } from '@/foundation/tables/examTables';
import { choice, choiceNew } from './choice';
import { PiecesOfChoice, PiecesOfQuestion, TextOfChoice, TextOfQuestion } from './contents';
import { ExamQuestionHeader, ExamQuestionHeaderNew } from './ExamQuestionHeader';
import { matching } from './matching';
import { pictures } from './picture';
import { questionList } from './questionList';
import { sentence, sentenceNew } from './sentence';
import { trueFalse, trueFalseNew } from './trueFalse';
import type { SectionViewProps, Writing } from './types';
import { writing, writingNew, writtenList } from './writing';

/** Each question is one text or one formula. */
export const inTexts: Writing = {
  // A section header gets `score` as well as `point`. The header of a question has points alone.
  SectionHeader: ({ section: { question, mathType, point, score }, num }) => (
    <ExamQuestionHeader isSection num={num} question={question} mathType={mathType} point={point} score={score} />
  ),
  QuestionHeader: ({ question: { question, mathType, point }, num }) => (
    <ExamQuestionHeader question={question} mathType={mathType} point={point} num={num} />
  ),
  Question: TextOfQuestion,
  Choice: TextOfChoice,
};

/** Each question is a list of segments, with texts and formulas. */
export const inPieces: Writing = {
  // The heading of a section is plain text here too. Just the questions below it come as segments,
  // from `textQuestions`.
  SectionHeader: ({ section: { question, point, score }, num }) => (
    <ExamQuestionHeaderNew isSection num={num} question={question} point={point} score={score} />
  ),
  QuestionHeader: ({ question: { textQuestions, point }, num }) => (
    <ExamQuestionHeaderNew textOptions={textQuestions} point={point} num={num} />
  ),
  Question: PiecesOfQuestion,
  Choice: PiecesOfChoice,
};

/**
 * The `undefined` makes callers check the result, since a key may have no view.
 */
type SectionViews = Readonly<Record<number, ComponentType<SectionViewProps> | undefined>>;

const { MCQ, TRUE_FALSE, MATCHING, SENTENCE, PICTURE_DESCRIPTION, EXPLAIN, WRITING, ESSAY, EXERCISES } = EXAM_OBJ;

/**
 * Joins the keys with commas so that two lists can be compared as strings. Order counts: "a,b"
 * differs from "b,a". A missing list gives the same empty string as an empty one.
 */
const keysOf = (pieces: ExamQuestion['answerOptions']) => (pieces ?? []).map(({ key }) => key).join();

/**
 * The four written kinds share one component. It is passed in ready-made, so each table calls
 * `writtenList` once.
 */
const written = (View: ComponentType<SectionViewProps>): SectionViews =>
  Object.fromEntries([EXPLAIN, WRITING, ESSAY, EXERCISES].map(({ key }) => [key, View]));

/** The view for each kind of section, by the key of the kind. */
export const sectionViews: SectionViews = {
  [MCQ.key]: questionList(inTexts, choice),
  [TRUE_FALSE.key]: questionList(inTexts, trueFalse),
  [MATCHING.key]: matching(inTexts, (picked, question) => picked.answerText === question.answerText),
  [SENTENCE.key]: questionList(inTexts, sentence),
  [PICTURE_DESCRIPTION.key]: pictures(inTexts, (chosen, question) => chosen.answerText === question.answerText),
  ...written(writtenList(inTexts, writing)),
};

export const sectionViewsNew: SectionViews = {
  [MCQ.key]: questionList(inPieces, choiceNew),
  [TRUE_FALSE.key]: questionList(inPieces, trueFalseNew),
  [MATCHING.key]: matching(inPieces, (picked, question) => picked.key === question.key),
  [SENTENCE.key]: questionList(inPieces, sentenceNew),
  [PICTURE_DESCRIPTION.key]: pictures(
    inPieces,
    (chosen, { answerOptions }) => keysOf(chosen.answerOptions) === keysOf(answerOptions),
  ),
  ...written(writtenList(inPieces, writingNew)),
};
