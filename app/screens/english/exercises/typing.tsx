import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { recordingName } from '@/foundation/englishExercises';
import type { ActivityItem } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { compareWords, type TypedWord } from '@/stores/english/typedWords';
import { CORRECT_TEXT } from '@/ui/accent';
import { playRecording } from '@/services/playRecording';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { useWhenCovered } from '@/ui/navigation';
import { Asked, QuestionFrame } from '@/ui/Question';
import { Text } from '@/ui/Text';
import { VoiceButton } from '@/ui/VoiceButton';
import { AlwaysOpenModal, COVERED } from './AlwaysOpenModal';
import { ExerciseFrame, exerciseNumber } from './ExerciseFrame';
import { ExercisePages, ExerciseScroll, type PageProps } from './ExercisePages';
import { InstructionBlock } from './InstructionBlock';
import { asStored } from './makePages';
import { useExercise } from './useExercise';

interface Typed {
  readonly text: string;
  /** The result for each word, after the text was checked. */
  readonly words?: readonly TypedWord[];
  /** The student has asked for the right answer. */
  readonly isShown?: boolean;
}

interface AnswerProps<Item extends ActivityItem> extends Pick<PageProps<Item, Typed>, 'visit' | 'isShown'> {
  expected: string;
  /** Stored with the typed text. */
  stored: unknown;
  prompt: string;
  multiline?: boolean;
  /** The result has got its place below the text. */
  onResult: () => void;
}

/** A text to type, which is compared with the right one word by word. Enter checks it. */
const TypedAnswer = observer(function TypedAnswer<Item extends ActivityItem>(props: AnswerProps<Item>) {
  const { visit, isShown: isOpen, expected, stored, prompt, multiline, onResult } = props;
  const { text, words, isShown } = (isOpen && visit.given) || { text: '' };
  const verdict = isOpen ? visit.isCorrect : null;

  function check(showAnswer = false) {
    const compared = compareWords(expected, text);
    visit.give({ text, words: compared.words, isShown: showAnswer });
    visit.check(
      compared.isCorrect,
      { answer: text, field: compared.words, words: stored, showAnswer },
      showAnswer ? { earns: true, isNext: true } : {},
    );
  }
  return (
    <>
      <Input
        kind="plain"
        placeholder={prompt}
        value={text}
        onChange={(typed) => visit.give({ text: typed })}
        disabled={verdict === true || isShown}
        multiline={multiline}
        blurOnSubmit
        enterKeyHint="done"
        onSubmitEditing={() => check()}
      />
      {(verdict !== null || isShown) && (
        <View onLayout={onResult} style={styles.results}>
          {verdict === true && <Answer text={expected} />}
          {verdict === false && (
            <Text style={styles.result}>
              {words?.map(({ word, correct }, place) => (
                <Text key={place} color={correct ? CORRECT_TEXT : THEME.COLOR_WRONG} style={styles.result}>
                  {`${word} `}
                </Text>
              ))}
            </Text>
          )}
          {isShown && <Answer text={expected} />}
          {verdict === false && !isShown && (
            <Button title="Show answer" small onPress={() => check(true)} style={styles.show} />
          )}
        </View>
      )}
    </>
  );
});

const Answer = ({ text }: { text: string }) => (
  <Text color={CORRECT_TEXT} style={styles.result}>
    {text}
  </Text>
);

interface TypedPageProps<Item extends ActivityItem> extends PageProps<Item, Typed> {
  expected?: string;
  stored: unknown;
  prompt: string;
  multiline?: boolean;
  covered?: number;
  above: ReactNode;
  /** The question. */
  children: ReactNode;
}

function TypedPage<Item extends ActivityItem>({ covered, above, children, ...rest }: TypedPageProps<Item>) {
  const page = useRef<ScrollView>(null);
  return (
    <ExerciseScroll ref={page} covered={covered}>
      {above}
      <View style={styles.exercise}>
        <Text kind="strong">{`${exerciseNumber(null, rest.place)}:`}</Text>
        <View style={styles.card}>
          <QuestionFrame>
            {children}
            <TypedAnswer {...rest} expected={rest.expected ?? ''} onResult={() => page.current?.scrollToEnd()} />
          </QuestionFrame>
        </View>
      </View>
    </ExerciseScroll>
  );
}

interface Heard extends ActivityItem {
  readonly word?: string;
  readonly answer?: unknown;
}

/** Plays the recordings of an exercise, one at a time. */
function useRecordings(visit: PageProps<Heard, Typed>['visit']) {
  const [isPlaying, setPlaying] = useState(false);
  const silence = useRef(() => {});
  function play(item: Heard | undefined) {
    if (!item?.soundDownloadURL) return;
    silence.current();
    setPlaying(true);
    silence.current = playRecording(item.soundDownloadURL, recordingName(visit.activity, item), {
      onEnd: () => setPlaying(false),
    });
  }
  function stop() {
    silence.current();
    setPlaying(false);
  }
  useWhenCovered(stop);
  useEffect(() => () => silence.current(), []);
  return { isPlaying, play };
}

export const DictationScreen = observer(function DictationScreen() {
  const { visit, reading } = useExercise<Heard, Typed>(asStored);
  const { isPlaying, play } = useRecordings(visit);
  const { activity, startDate } = visit;
  // Each time the exercise opens, the first recording is played by itself.
  useEffect(() => {
    if (activity) play(visit.items[visit.page]);
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [activity, startDate]);

  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={({ word }) => word}>
      <ExercisePages
        visit={visit}
        renderItem={(page) => (
          <TypedPage
            {...page}
            expected={page.item.word}
            stored={page.item.answer}
            prompt="Write what you hear..."
            above={<InstructionBlock html={activity?.name} />}
          >
            <VoiceButton size={28} space={15} disabled={isPlaying} onPlaying={() => play(page.item)} />
          </TypedPage>
        )}
      />
    </ExerciseFrame>
  );
});

interface Reworded extends ActivityItem {
  readonly question?: string;
  readonly answer?: string;
}

export const RewordingScreen = observer(function RewordingScreen() {
  const { visit, reading } = useExercise<Reworded, Typed>(asStored);
  const { exampleQuestion, exampleAnswer } = visit.activity ?? {};
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={({ question }) => question}>
      <ExercisePages
        visit={visit}
        renderItem={(page) => (
          <TypedPage
            {...page}
            expected={page.item.answer}
            stored={page.item.answer}
            prompt="Your answer here..."
            multiline
            covered={COVERED}
            above={<ExampleCard question={exampleQuestion} answer={exampleAnswer} />}
          >
            <Asked>
              <LabelledText type="Question:" text={page.item.question} />
            </Asked>
          </TypedPage>
        )}
      />
      <AlwaysOpenModal sub="Grammar focus" reading={visit.activity?.name} />
    </ExerciseFrame>
  );
});

/** An example of a question with its answer. */
const ExampleCard = ({ question, answer }: { question?: string; answer?: string }) =>
  question || answer ? (
    <View style={styles.exercise}>
      <Text kind="strong">Example:</Text>
      <View style={styles.card}>
        <LabelledText type="Question:" text={question} />
        <LabelledText type="Answer:" text={answer} />
      </View>
    </View>
  ) : null;

const LabelledText = ({ type, text }: { type: string; text?: string }) =>
  text ? (
    <View>
      <Text kind="label" color={THEME.SUB_TITLE}>
        {type}
      </Text>
      <Text kind="strong" style={styles.text}>
        {text}
      </Text>
    </View>
  ) : null;

const styles = StyleSheet.create({
  exercise: { gap: 8 },
  card: { gap: 12, padding: 14, ...SURFACES.card },
  text: { fontSize: THEME.FONT_H7 },
  results: { gap: 12 },
  result: { fontSize: THEME.FONT_H5 },
  show: { alignSelf: 'flex-end' },
});
