/*
 * Shows sentences with a gap that is filled from a bank of words or by typing. blankOf picks the
 * piece that is the gap, and the bank, the layout of the sentence and the check of typed text all
 * rely on it, so they agree on the same piece. Sentence takes the content of the gap as a node,
 * which lets both kinds of page share it. What was chosen or typed lives in visit.given and the
 * verdict in visit.isCorrect, and a page uses them only while it is shown.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { shuffleArray } from '@/foundation/commonUtils';
import { asText } from '@/foundation/html/markup';
import type { ActivityItem, Keyed } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import type { MakePages } from '@/stores/english/ExerciseVisit';
import { ACCENT, CORRECT_TEXT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { WordBankChip } from '@/ui/WordBankChip';
import { ActivityRecording } from './ActivityRecording';
import { AlwaysOpenModal, COVERED } from './AlwaysOpenModal';
import { ExerciseFrame, exerciseNumber } from './ExerciseFrame';
import { ExercisePages, ExerciseScroll, type PageProps } from './ExercisePages';
import { InstructionBlock } from './InstructionBlock';
import { asStored } from './makePages';
import { useExercise } from './useExercise';

interface Piece extends Keyed {
  readonly name?: string;
  readonly isFill?: boolean;
}

interface Gapped extends ActivityItem {
  /** The parts of the sentence. One of them is the gap. */
  readonly block?: readonly Piece[];
  /** The whole right answer. */
  readonly name?: string;
}

/** A missing word, with the index of its sentence. */
interface Chip extends Piece {
  /**
   * Counts from 0 and is compared with visit.page. It is also part of the chip's list key, so
   * pieces of different sentences may have equal keys.
   */
  readonly index: number;
}

interface Banked extends Gapped {
  /** The missing words of all sentences. */
  readonly bank: readonly Chip[];
}

/**
 * Takes the first piece marked as a gap and gives undefined if there is none, also when the
 * sentence has no block.
 */
const blankOf = ({ block }: Gapped) => block?.find(({ isFill }) => isFill);

const withBank: MakePages<Banked> = (items) => {
  const sentences = items as readonly Gapped[];
  // A sentence without a gap adds no chip, but the indexes still follow the full list: if the
  // second of three has none, the chips carry 0 and 2. Filtering the sentences first would shift
  // them away from the page numbers.
  const chips = sentences.flatMap((sentence, index) => {
    const blank = blankOf(sentence);
    return blank ? [{ ...blank, index }] : [];
  });
  // Shuffled once and shared by all pages, so the words stay in the same order from one sentence
  // to the next.
  const bank = shuffleArray(chips);
  return sentences.map((sentence) => ({ ...sentence, bank }));
};

/** The words of a text, and whether there is a space in front of each. */
function wordsOf(text: string) {
  // Each match is a run of spaces, possibly empty, and the word after it. "a big" gives "a" with
  // isApart false and "big" with true. Spaces after the last word match nothing and are lost here,
  // so Sentence has to look for them itself.
  return Array.from(asText(text).matchAll(/(\s*)(\S+)/g), ([, space, word]) => ({ word, isApart: !!space }));
}

/** A sentence that can break between all of its words. Only the first gap is one; others are shown as text. */
function Sentence({ item, blank }: { item: Gapped; blank: ReactNode }) {
  const asked = blankOf(item);
  const { block = [] } = item;
  // One label for the whole sentence, because its words are separate elements. The gap is read as
  // an ellipsis, so the label does not reveal the missing word.
  const heard = block.map((piece) => (piece === asked ? ' … ' : piece.name)).join('');
  return (
    <View role="group" aria-label={heard} style={styles.sentence}>
      {block.map((piece, place) => {
        // True for the first piece and for one whose predecessor ends in a space. After "It was "
        // the gap gets its margin; after "(" it stays close to the bracket.
        const isApart = !place || /\s$/.test(block[place - 1]?.name ?? '');
        if (piece === asked) {
          return (
            <View key={place} style={isApart && styles.apart}>
              {blank}
            </View>
          );
        }
        // The first word of a piece is set apart by its own leading space or by a trailing one in
        // the piece before. A piece that starts with a full stop right after the gap therefore
        // stays attached to it.
        return wordsOf(piece.name ?? '').map((each, at) => (
          <Text key={`${place} ${at}`} style={[styles.words, (each.isApart || (!at && isApart)) && styles.apart]}>
            {each.word}
          </Text>
        ));
      })}
    </View>
  );
}

/**
 * Null means not checked yet and keeps the normal text colour; only false gives the colour for
 * wrong.
 */
const colorOf = (verdict: boolean | null) =>
  verdict === null ? THEME.TEXT : verdict ? CORRECT_TEXT : THEME.COLOR_WRONG;

type ChosenProps = PageProps<Banked, Chip> & { above?: ReactNode };

/** A gap that is filled with one of the words below. */
const ChosenPage = observer(function ChosenPage({ visit, item, isShown, above }: ChosenProps) {
  // The filled gap is itself a button: pressing it gives null and takes the word out. It is
  // disabled while empty and after the right word, so a solved sentence cannot be undone.
  const chosen = isShown ? visit.given : null;
  const verdict = isShown ? visit.isCorrect : null;
  return (
    <ExerciseScroll covered={COVERED}>
      {above}
      <Sentence
        item={item}
        blank={
          <Touchable
            aria-label={chosen?.name ?? 'Missing word'}
            disabled={!chosen || verdict === true}
            onPress={() => visit.give(null)}
            style={styles.gap}
          >
            <Text color={colorOf(verdict)} style={styles.words}>
              {chosen?.name}
            </Text>
          </Touchable>
        }
      />
      <View style={styles.bank}>
        {item.bank.map((chip) => (
          <WordBankChip
            key={`${chip.index} ${chip.key}`}
            text={chip.name ?? ''}
            disabled={verdict === true}
            onPress={() => {
              visit.give(chip);
              // A chip fits if it came from the sentence on this page; its text is not compared.
              // The chip serves as both answer and field, since it is a full piece with its index
              // added.
              visit.check(chip.index === visit.page, { answer: chip, field: chip });
            }}
          />
        ))}
      </View>
    </ExerciseScroll>
  );
});

export const SentenceCompletionGrammarScreen = observer(function SentenceCompletionGrammarScreen() {
  const { visit, reading } = useExercise<Banked, Chip>(withBank);
  const { activity } = visit;
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={exerciseNumber}>
      <ExercisePages
        visit={visit}
        locked={!!visit.given}
        renderItem={(page) => <ChosenPage {...page} above={<InstructionBlock isText html={activity?.name} />} />}
      />
      <AlwaysOpenModal sub="Grammar focus" reading={activity?.grammar} />
    </ExerciseFrame>
  );
});

export const SentenceCompletionReadingScreen = observer(function SentenceCompletionReadingScreen() {
  const { visit, reading } = useExercise<Banked, Chip>(withBank);
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={exerciseNumber}>
      <ExercisePages visit={visit} locked={!!visit.given} renderItem={(page) => <ChosenPage {...page} />} />
      <AlwaysOpenModal sub="Reading" reading={visit.activity?.name} />
    </ExerciseFrame>
  );
});

/**
 * The value in visit.given for a typed gap. The flag travels with the text, so typing on does not
 * reset it.
 */
interface Typed {
  readonly text: string;
  /** Shows the right answer after each mistake, once the student has asked for it. */
  readonly isShown: boolean;
}

/** A gap for a word that the student hears and types. Enter checks it, letter by letter. */
const TypedPage = observer(function TypedPage({ visit, item, isShown: isOpen }: PageProps<Gapped, Typed>) {
  // The page's own isShown is renamed to isOpen, because the typed value has a field of the same
  // name that means something else. A page that is not open, or has nothing typed yet, starts with
  // an empty text.
  const { text, isShown } = (isOpen && visit.given) || { text: '', isShown: false };
  const verdict = isOpen ? visit.isCorrect : null;
  const blank = blankOf(item);
  function check() {
    // The comparison is exact, so "Calm" or "calm " does not pass for "calm". asText is applied to
    // the stored word because the typed text is a string.
    visit.check(text === asText(blank?.name), { answer: text, field: blank });
  }
  return (
    <ExerciseScroll>
      <InstructionBlock html={visit.activity?.name} />
      <Sentence
        item={item}
        blank={
          <Input
            kind="plain"
            name="Missing word"
            value={text}
            onChange={(typed) => visit.give({ text: typed, isShown })}
            disabled={verdict === true}
            error={verdict === false ? 'Try again!' : undefined}
            enterKeyHint="done"
            onSubmitEditing={check}
            style={styles.field}
          />
        }
      />
      {verdict === true && (
        <Text color={CORRECT_TEXT} style={styles.words}>
          {text}
        </Text>
      )}
      {verdict === false && !isShown && (
        <Button title="Show answer" small onPress={() => visit.reveal({ text, isShown: true })} style={styles.show} />
      )}
      {verdict === false && isShown && (
        <RichText html={item.name || blank?.name} color={CORRECT_TEXT} style={styles.words} />
      )}
    </ExerciseScroll>
  );
});

export const SentenceCompletionListeningScreen = observer(function SentenceCompletionListeningScreen() {
  // No bank is needed when the word is typed, so the pages are made with asStored and not with
  // withBank.
  const { visit, reading } = useExercise<Gapped, Typed>(asStored);
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={exerciseNumber}>
      <ExercisePages visit={visit} renderItem={(page) => <TypedPage {...page} />} />
      <ActivityRecording visit={visit} />
    </ExerciseFrame>
  );
});

/**
 * The 6 in apart and the -6 in sentence belong together: a word at the start of a line is moved by
 * 6 - 6 = 0 and stands at the edge. Change both or neither.
 */
const styles = StyleSheet.create({
  // Each word brings the space before it, also the first one of a line.
  sentence: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', rowGap: 8, marginLeft: -6 },
  apart: { marginLeft: 6 },
  words: { fontSize: THEME.FONT_H5 },
  gap: {
    minWidth: 90,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: 2,
    borderColor: ACCENT,
  },
  field: { width: 180 },
  bank: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 8 },
  show: { alignSelf: 'flex-start' },
});
