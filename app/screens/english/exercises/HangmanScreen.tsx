/*
 * Lets the student guess a word by pressing letters, with one riddle on each page. The letters
 * used are the answer stored in the visit, and the state of the game is worked out from them by
 * gameOf whenever it is needed, so there is no second copy to keep in step. Keys adds a letter to
 * the visit, and the observing page then redraws its figure and boxes. When a letter decides the
 * game, Keys also reports the result, which locks the keyboard.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { LottieAnimations } from '@/foundation/animations';
import type { ActivityItem } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import type { ExerciseVisit } from '@/stores/english/ExerciseVisit';
import { gameOf } from '@/stores/english/hangman';
import { Animation, HALF_WINDOW } from '@/ui/Animation';
import { column } from '@/ui/column';
import { Heard } from '@/ui/Heard';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useIsLow } from '@/ui/useIsLow';
import { ExerciseFrame } from './ExerciseFrame';
import { ExercisePages, ExerciseScroll, type PageProps } from './ExercisePages';
import { asStored } from './makePages';
import { useExercise } from './useExercise';

interface Riddle extends ActivityItem {
  readonly question?: string;
  readonly answer?: string;
}

/** The letters that were used. */
type Used = readonly string[];
type Game = ExerciseVisit<Riddle, Used>;

/**
 * The last row is recognized by its length of 7 and gets a space of 1.5 keys on both sides: 7 + 2
 * * 1.5 = 10 shares, so its keys come out about as wide as those in the row of ten. Another layout
 * needs another test.
 */
const rows = ['QWERTYUIOP', 'ASDFGHJKL', 'ZXCVBNM'];

const { NO_MISTAKE, FIRST_MISTAKE, SECOND_MISTAKE, THIRD_MISTAKE, LOST, WIN } = LottieAnimations;
/**
 * Indexed by the number of wrong letters: 0 is the untouched figure and 4 the lost one. Higher
 * numbers fall back to LOST where this is read.
 */
const mistakes = [NO_MISTAKE, FIRST_MISTAKE, SECOND_MISTAKE, THIRD_MISTAKE, LOST];

const RiddlePage = observer(function RiddlePage({ visit, item, isShown }: PageProps<Riddle, Used>) {
  const { height } = useWindowDimensions();
  const isLow = useIsLow();
  // The visit's letters belong to the visible page. A page beside it counts as unplayed, or it
  // would be filled in with letters from another riddle.
  const { wrong, isWon, signs } = gameOf(item.answer ?? '', (isShown && visit.given) || []);
  // isWon has three values: null while the game runs, then true or false. A plain negation would
  // treat a running game as lost.
  const isLost = isWon === false;
  // Read out in place of the boxes, which are hidden from screen readers. With C and T found and A
  // not, it is "C _ T", and after a loss "C A T".
  const word = signs.map(({ sign, isFound }) => (isFound || isLost ? sign : '_')).join(' ');
  return (
    <ExerciseScroll>
      <View style={styles.riddle}>
        <Animation
          source={isWon ? WIN : (mistakes[wrong] ?? LOST)}
          playing={isShown}
          loop
          size={Math.min(HALF_WINDOW, height / 4)}
        />
        <Text kind="strong" style={styles.clue}>
          {item.question}
        </Text>
        <View style={styles.word}>
          {/* Each letter that is found is heard. */}
          <Heard role="status">{wrong ? `${word}. ${strings('wrongAnswer')}: ${wrong}` : word}</Heard>
          {signs.map(({ sign, isFound }, place) => {
            // After a loss, the letters that were missed appear in the color for wrong. Otherwise
            // undefined leaves the text its usual color and the box its blue-link fallback,
            // THEME.LINK.
            const color = isLost && !isFound ? THEME.COLOR_WRONG : undefined;
            return (
              <View key={place} aria-hidden style={[styles.box, { borderColor: color ?? THEME.LINK }]}>
                {/* Hidden letters are not part of the page, or a screen reader would read out the word. */}
                {isShown && (isFound || isLost) && (
                  <Text kind="strong" color={color} style={styles.letter}>
                    {sign}
                  </Text>
                )}
              </View>
            );
          })}
        </View>
      </View>
      {isLow && isShown && <Keys visit={visit} />}
    </ExerciseScroll>
  );
});

/**
 * Takes the visit instead of a riddle, so one keyboard outside the pager follows whichever page is
 * visible.
 */
const Keys = observer(function Keys({ visit }: { visit: Game }) {
  // Sets the least height of the keyboard. A window of 800 gives 200; less 12 for padding and 12
  // for gaps, 176 remain, about 58 for each row. From 880 on it stays at 220.
  const { height } = useWindowDimensions();
  // Undefined while there are no items, which disables every key.
  const item = visit.items[visit.page];
  const used = visit.given ?? [];

  function press(letter: string) {
    // Of two quick touches, the second comes before the key is drawn as used.
    if (visit.given?.includes(letter) || visit.isCorrect !== null) return;
    // Built from the visit as it is now, not from the letters of the last drawing, so a quick
    // second letter doesn't drop the first. A new array leaves the stored one untouched.
    const all = [...(visit.given ?? []), letter];
    visit.give(all);
    // Judged with the new letter included, since this press may be the one that ends the game.
    const { isWon } = gameOf(item?.answer ?? '', all);
    // A wrong letter alone is not checked: a check happens once, when the game is won or lost, and
    // passes on the letter that decided it. It comes after give, so the visit already holds the
    // full list of letters.
    if (isWon !== null) visit.check(isWon, { answer: letter }, { isNext: true });
  }
  return (
    <View style={styles.board}>
      <View style={[styles.keys, { minHeight: Math.min(height / 4, 220) }]}>
        {rows.map((row) => (
          <View key={row} style={styles.row}>
            {row.length === 7 && <View style={styles.space} />}
            {Array.from(row, (letter) => {
              const isUsed = used.includes(letter);
              return (
                <Touchable
                  key={letter}
                  disabled={isUsed || !item || visit.isCorrect !== null}
                  onPress={() => press(letter)}
                  style={({ hovered }) => [styles.key, hovered && styles.hovered]}
                >
                  <Text caption kind="heading" role="none" color={isUsed ? THEME.BORDER_LIGHT_COLOR : THEME.TEXT}>
                    {letter}
                  </Text>
                </Touchable>
              );
            })}
            {row.length === 7 && <View style={styles.space} />}
          </View>
        ))}
      </View>
    </View>
  );
});

/** A word to guess letter by letter. */
export default observer(function HangmanScreen() {
  const { visit, reading } = useExercise<Riddle, Used>(asStored);
  // In a low window, the keys would cover the word, so they scroll with it.
  const isLow = useIsLow();
  // The keyboard is drawn in one of two places: here below the pager, or inside the visible page
  // when the window is low. Both conditions use useIsLow and must stay opposite.
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={({ question }) => question}>
      <ExercisePages visit={visit} renderItem={(page) => <RiddlePage {...page} />} />
      {!isLow && <Keys visit={visit} />}
    </ExerciseFrame>
  );
});

/**
 * The rows grow to fill the board's least height, but a key never gets lower than 44, so in a low
 * window the board becomes taller than that.
 */
const styles = StyleSheet.create({
  riddle: { alignItems: 'center', gap: 16 },
  clue: { fontSize: THEME.FONT_H7, textAlign: 'center' },
  word: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  box: { width: 30, height: 36, alignItems: 'center', justifyContent: 'flex-end', borderBottomWidth: 5 },
  letter: { fontSize: 22, lineHeight: 30 },
  board: { backgroundColor: THEME.WHITE },
  keys: { ...column, justifyContent: 'center', gap: 6, padding: 6 },
  row: { flexDirection: 'row', flexGrow: 1, gap: 4 },
  key: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: THEME.RADIUS },
  hovered: { backgroundColor: THEME.BACKGROUND_INPUT },
  space: { flex: 1.5 },
});
