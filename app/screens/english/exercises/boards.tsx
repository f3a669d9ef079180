/*
 * Builds the exercises that are checked as a whole board: matching questions with answers, next to
 * a text or a recording, and sorting words into groups. Selecting a card opens the answer sheet,
 * and a choice there extends the list held in visit.given. The check runs only once that list is
 * as long as the board, and the cards then show the result for each entry. While visit.isCorrect
 * is not null, pressing a card gives null, which drops the list, instead of opening the sheet.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pushObjArray, removeObjArray, shuffleArray } from '@/foundation/commonUtils';
import type { ActivityItem, Keyed } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Category, isMatch, type Matched, type Sortable, type Sorted, sortWord } from '@/stores/english/boards';
import type { ExerciseVisit, MakePages } from '@/stores/english/ExerciseVisit';
import type { SheetHandle } from '@/ui/BottomSheet';
import { ActivityRecording } from './ActivityRecording';
import { AlwaysOpenModal, COVERED } from './AlwaysOpenModal';
import { AnswerChip, AnswerSheet, BoardCard, Chosen } from './Board';
import { ExerciseFrame } from './ExerciseFrame';
import { ExerciseScroll } from './ExercisePages';
import { InstructionBlock } from './InstructionBlock';
import { useExercise } from './useExercise';

/** A board is checked as a whole, so it is the only item of its activity. */
interface MatchingBoard extends Keyed {
  /**
   * Both lists hold the same items, each shuffled on its own. An answer therefore still carries
   * the key of the question it was stored with.
   */
  readonly questions: readonly Question[];
  readonly answers: readonly Question[];
}

interface Question extends ActivityItem {
  readonly question?: string;
  readonly answer?: string;
}

const matchingBoard: MakePages<MatchingBoard> = (items, { key }) => [
  { key, questions: shuffleArray(items as readonly Question[]), answers: shuffleArray(items as readonly Question[]) },
];

interface MatchingProps {
  visit: ExerciseVisit<MatchingBoard, readonly Matched[]>;
  /**
   * Passed on to the scroll view. The reading screen sets it because a modal stays open over its
   * board; the listening screen has none and leaves it out.
   */
  covered?: number;
  instruction: ReactNode;
}

/** Questions to match with their answers. */
const Matching = observer(function Matching({ visit, covered, instruction }: MatchingProps) {
  const sheet = useRef<SheetHandle>(null);
  const [selected, setSelected] = useState<Question>();
  // Without a board both lists are empty, so nothing can be pressed and no check can start.
  const { questions = [], answers = [] } = visit.items[0] ?? {};
  const matched = visit.given ?? [];
  // The verdict has three values: null means not checked yet, so a wrong board (false) counts as
  // judged too.
  const isJudged = visit.isCorrect !== null;

  function press(question: Question) {
    // In a matched pair, group is the question and key is the key of the chosen answer. Questions
    // are therefore looked up by group.key, while removal needs match.key.
    const match = matched.find(({ group }) => group.key === question.key);
    // Must come before the test for a match: on a judged board a press clears all pairs, not just
    // the one on this card.
    if (isJudged) return visit.give(null);
    if (match) return visit.give(removeObjArray(matched, match.key));
    setSelected(question);
    sheet.current?.open();
  }
  function choose({ key, answer }: Question) {
    sheet.current?.close();
    if (!selected) return;
    // The new list is kept in a variable because matched still holds the pairs from the last
    // render. With 4 questions, the fourth pair makes the lengths equal and starts the check; it
    // passes only if isMatch holds for all four.
    const all = pushObjArray(matched, { group: selected, answer, key });
    visit.give(all);
    if (all.length === questions.length) visit.check(all.every(isMatch), { answer: all }, { isNext: true });
  }
  return (
    <>
      <ExerciseScroll covered={covered}>
        {instruction}
        {questions.map((question) => {
          // Until the board is judged isRight stays undefined, so a chosen answer does not give
          // away whether it fits.
          const match = matched.find(({ group }) => group.key === question.key);
          return (
            <BoardCard key={question.key} icon="hash" title={question.question} onPress={() => press(question)}>
              {match && <Chosen text={match.answer} isRight={isJudged ? isMatch(match) : undefined} />}
            </BoardCard>
          );
        })}
      </ExerciseScroll>
      <AnswerSheet modalRef={sheet} title={selected?.question} onClose={() => sheet.current?.close()}>
        {answers.map((chip) => (
          <AnswerChip
            key={chip.key}
            text={chip.answer}
            isTaken={matched.some(({ key }) => key === chip.key)}
            onPress={() => choose(chip)}
          />
        ))}
      </AnswerSheet>
    </>
  );
});

export const MatchingReadingScreen = observer(function MatchingReadingScreen() {
  const { visit, reading } = useExercise<MatchingBoard, readonly Matched[]>(matchingBoard);
  const { activity } = visit;
  return (
    <ExerciseFrame visit={visit} reading={reading}>
      <Matching visit={visit} covered={COVERED} instruction={<InstructionBlock isText html={activity?.name} />} />
      <AlwaysOpenModal sub="Reading" reading={activity?.reading} />
    </ExerciseFrame>
  );
});

export const MatchingListeningScreen = observer(function MatchingListeningScreen() {
  const { visit, reading } = useExercise<MatchingBoard, readonly Matched[]>(matchingBoard);
  return (
    <ExerciseFrame visit={visit} reading={reading}>
      <Matching visit={visit} instruction={<InstructionBlock html={visit.activity?.name} />} />
      <ActivityRecording visit={visit} />
    </ExerciseFrame>
  );
});

interface SortingBoard extends Keyed {
  readonly groups: readonly Category[];
  readonly words: readonly Sortable[];
}

/**
 * One page with the groups of the activity and the items as words. Both are shuffled when the page
 * is made, not on each render, so cards and chips keep their places while the student works.
 */
const sortingBoard: MakePages<SortingBoard> = (items, activity) => [
  { key: activity.key, groups: shuffleArray(activity.groups), words: shuffleArray(items as readonly Sortable[]) },
];

/** Words to sort into groups. */
const WordClassScreen = observer(function WordClassScreen() {
  const { visit, reading } = useExercise<SortingBoard, readonly Sorted[]>(sortingBoard);
  const sheet = useRef<SheetHandle>(null);
  const [selected, setSelected] = useState<Category>();
  const { groups = [], words = [] } = visit.items[0] ?? {};
  const sorted = visit.given ?? [];
  const isJudged = visit.isCorrect !== null;

  function press(group: Category) {
    // Reached only after a wrong result, since the cards are disabled once the board is correct.
    if (isJudged) return visit.give(null);
    setSelected(group);
    sheet.current?.open();
  }
  function choose(word: Sortable) {
    if (!selected) return;
    // A word can be chosen again from another group, so the result of sortWord is what counts, not
    // the number of presses.
    const all = sortWord(sorted, word, selected);
    visit.give(all);
    // The sheet stays open until no word is left, so several words can go into the selected group
    // in a row. With 6 words, a list of 5 returns here; a list of 6 closes the sheet and starts
    // the check.
    if (all.length < words.length) return;
    sheet.current?.close();
    visit.check(
      all.every(({ correct }) => correct),
      { answer: all },
      { isNext: true },
    );
  }
  return (
    <ExerciseFrame visit={visit} reading={reading}>
      <ExerciseScroll>
        <InstructionBlock html={visit.activity?.name} />
        {groups.map((group) => {
          // Unlike a question in the matching board, a group can hold many words, so this is a
          // filter and not a find.
          const own = sorted.filter(({ category }) => category.key === group.key);
          return (
            <BoardCard
              key={group.key}
              icon="maximize"
              title={group.name}
              disabled={visit.isCorrect === true}
              onPress={() => press(group)}
            >
              {own.length > 0 && (
                <View style={styles.words}>
                  {own.map(({ key, name, correct }) => (
                    <Chosen key={key} text={name} isRight={isJudged ? correct : undefined} />
                  ))}
                </View>
              )}
            </BoardCard>
          );
        })}
      </ExerciseScroll>
      <AnswerSheet modalRef={sheet} title={selected?.name} onClose={() => sheet.current?.close()}>
        {words.map((word) => {
          // A word is in one of three states: not sorted, in the selected group (isHere), or in
          // another group (isTaken). The last two never hold together.
          const category = sorted.find(({ key }) => key === word.key)?.category;
          const isHere = !!category && category.key === selected?.key;
          return (
            <AnswerChip
              key={word.key}
              text={word.name}
              isHere={isHere}
              isTaken={!!category && !isHere}
              onPress={() => choose(word)}
            />
          );
        })}
      </AnswerSheet>
    </ExerciseFrame>
  );
});

/**
 * Both names stand for the same component, so a change to it reaches the grammar and the
 * vocabulary exercise alike.
 */
export { WordClassScreen as WordClassGrammarScreen, WordClassScreen as WordClassVocabularyScreen };

const styles = StyleSheet.create({
  words: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8, borderRadius: THEME.CARD_RADIUS },
});
