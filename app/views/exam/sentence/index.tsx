/*
 * Lets a student fill the gaps of a sentence with words from a sheet. `Gaps` draws a slot for each
 * gap and saves the picks as a list, and `kindOf` turns a `Way` into the kind that a question list
 * needs. The two ways differ in where the gaps come from, what an empty gap says and how a word is
 * drawn. A gap is described by its right word, so the same objects serve as gaps and as choices.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { updateObjArray } from '@/foundation/commonUtils';
import { numToStr } from '@/foundation/formatUtils';
import type { ContentSegment } from '@/foundation/questionContent';
import type { ExamOption, ExamQuestion, QuestionCopy } from '@/foundation/records';
import { strings, translator } from '@/foundation/translator';
import { AnswerSlot } from '../../questions/AnswerSlot';
import { type ChoiceProps, PiecesOfChoice, TextOfChoice } from '../contents';
import type { AnswerProps, QuestionKind } from '../types';
import { useExam } from '../useExam';

/** A gap with its right word. */
type Gap = ExamOption & Partial<ContentSegment>;

/** The chosen word, with the gap that it was chosen for. */
interface Filled extends Gap {
  readonly answerOptions: readonly Gap[];
  /** The key of the gap */
  readonly optionKey: string;
  readonly examQuestionKey: string;
  readonly questionKey: string;
}
/**
 * Entries stand in the order in which the gaps were first filled, so a position in this list says
 * nothing about the position in the sentence.
 */
type Picks = readonly Filled[];

interface Way {
  gapsOf(question: ExamQuestion): readonly Gap[];
  /** The text in an empty gap. */
  prompt(num: number): string;
  Word: ComponentType<ChoiceProps>;
}

/**
 * The links come after the spread, so they win over fields of the same name in the word. `key`
 * stays that of the word, which makes a pick right when `key` equals `optionKey`.
 */
const fill = (gap: Gap, word: Gap, { key }: QuestionCopy): Filled => ({
  ...word,
  answerOptions: [word],
  optionKey: gap.key,
  examQuestionKey: key,
  questionKey: key,
});

/**
 * The sheet offers the words of every sentence in the section, not just those of this one. A
 * sentence with three gaps and another with one make a list of four.
 */
function Gaps({ question, all, answer, onAnswer, disabled, gapsOf, prompt, Word }: AnswerProps<Picks> & Way) {
  const { examViewOnly, fetchSelectOpenModal } = useExam();
  /** The sheet shows a segment of a text only if it has a value. */
  const bank = all.flatMap(gapsOf).map((word) => ({ ...word, ...(word.type && { value: word.text }) }));

  // `value` was added for the sheet and is taken off again, so it does not end up in the saved
  // answer. The update works on the picks at the time of choosing, so two sheets opened one after
  // the other keep both words.
  const choose = (gap: Gap) =>
    fetchSelectOpenModal(
      ({ value: _, ...word }: Gap & { value?: unknown }) =>
        onAnswer((picks) => updateObjArray(picks, fill(gap, word, question), 'optionKey')),
      bank,
      question,
    );

  return (
    <View style={styles.gaps}>
      {gapsOf(question).map((gap, place) => {
        // Found by the key of the gap, because the second gap may have been filled first and then
        // stands first in the list.
        const pick = answer?.find(({ optionKey }) => optionKey === gap.key);
        // For someone who only looks, an empty gap is wrong, as undefined does not equal its key.
        // The right word is shown just where something was picked, and is made by filling the gap
        // with itself.
        return (
          <AnswerSlot
            key={gap.key}
            num={place + 1}
            prompt={prompt(place + 1)}
            disabled={disabled}
            onPress={() => choose(gap)}
            isRight={examViewOnly ? pick?.key === gap.key : undefined}
            model={examViewOnly && pick && <Word choice={fill(gap, gap, question)} question={question} />}
          >
            {pick && <Word choice={pick} question={question} part="words" />}
          </AnswerSlot>
        );
      })}
    </View>
  );
}

const kindOf = (way: Way): QuestionKind<Picks> => ({
  // Two picks for three gaps are not enough, three are, right or wrong. A sentence without gaps
  // needs none.
  isGiven: (picks, question) => (picks?.length ?? 0) >= way.gapsOf(question).length,
  Answer: (props) => <Gaps {...props} {...way} />,
});

export const sentence = kindOf({
  gapsOf: ({ answers }) => answers ?? [],
  // "Choose an answer for the second"
  prompt: (num) => `${strings('chooseAnAnswerForThe')} ${translator.locale === 'en' ? numToStr(num) : num}`,
  Word: TextOfChoice,
});

export const sentenceNew = kindOf({
  // Segments without `isFill` are the fixed text of the sentence and get no slot.
  gapsOf: ({ textQuestions }) => textQuestions?.filter(({ isFill }) => isFill) ?? [],
  prompt: () => strings('chooseAnAnswer'),
  Word: PiecesOfChoice,
});

const styles = StyleSheet.create({ gaps: { gap: 10 } });
