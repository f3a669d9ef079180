/*
 * Shows exercises in which one answer is picked from a list: questions about a grammar point, a
 * text, a recording or a picture, and pairs of a right and a wrong sentence. A page maker turns
 * the stored items into pages with shuffled answers, and ExercisePages passes each page to the
 * component that draws it. A pick is first given to the visit and then checked, and the page reads
 * given and isCorrect back. It uses them only while isShown is true, because the visit holds a
 * single answer and not one for each page.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { shuffleAnswer, shuffleArray } from '@/foundation/commonUtils';
import type { ActivityItem, Keyed, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import type { MakePages } from '@/stores/english/ExerciseVisit';
import { withKey } from '@/stores/english/englishActivities';
import { AnswerChoiceList } from '@/ui/AnswerChoiceList';
import { Picture } from '@/ui/Picture';
import { Asked, QuestionFrame } from '@/ui/Question';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';
import { ActivityRecording } from './ActivityRecording';
import { AlwaysOpenModal, COVERED } from './AlwaysOpenModal';
import { ExerciseFrame, exerciseNumber } from './ExerciseFrame';
import { ExercisePages, ExerciseScroll, type PageProps } from './ExercisePages';
import { InstructionBlock } from './InstructionBlock';
import { useExercise } from './useExercise';

interface Choice extends Keyed {
  readonly name?: string;
  /**
   * May be missing in stored data. The check compares it with true, so an answer without it counts
   * as wrong.
   */
  readonly isCorrect?: boolean;
}

interface Question extends ActivityItem {
  readonly question?: string;
  readonly answers?: readonly Choice[];
  /** What the picture shows. */
  readonly word?: string;
  readonly pictureDownloadURL?: string;
}

/**
 * The children are what is asked, above the answers. This lets text questions and pictures share
 * one way of choosing and checking.
 */
interface ChoicesProps extends PageProps<Question, Choice> {
  covered?: number;
  children: ReactNode;
}

/** A question with answers to choose from. After a wrong one, the student can choose again. */
const Choices = observer(function Choices({ visit, item, isShown, covered, children }: ChoicesProps) {
  // The list counts as checked only after a right answer. A wrong one leaves isChecked false,
  // which is what keeps the other answers open for another try.
  return (
    <ExerciseScroll covered={covered}>
      <QuestionFrame>
        <Asked style={styles.asked}>{children}</Asked>
        <View style={styles.choices}>
          <AnswerChoiceList
            answers={item.answers ?? []}
            selectedAnswer={isShown ? visit.given : null}
            isChecked={isShown && visit.isCorrect === true}
            onAnswer={(choice) => {
              // The whole choice is given, not just its key, so that it can be handed back to the
              // list as the selected answer.
              visit.give(choice);
              visit.check(choice.isCorrect === true, { answer: choice });
            }}
          />
        </View>
      </QuestionFrame>
    </ExerciseScroll>
  );
});

const withShuffledAnswers: MakePages<Question> = (items) => {
  // Questions are copied before their answers are replaced, so the stored items stay as they are.
  // Each answer goes through withKey because the list works with keyed answers; a question without
  // answers keeps undefined, and the page shows an empty list for it.
  const questions = (items as readonly Question[]).map((question) => ({
    ...question,
    answers: question.answers?.map(withKey),
  }));
  return shuffleAnswer(questions, 'answers') ?? [];
};
const questionOf = ({ question }: Question) => question;
/**
 * The screens with plain questions and the one with pictures share this hook, so they all get
 * their pages from the same maker.
 */
const useQuestions = () => useExercise<Question, Choice>(withShuffledAnswers);

/**
 * The question is rendered as HTML. Screens with an always open modal pass covered, and the one
 * with a recording does not.
 */
const AskedPage = (props: PageProps<Question, Choice> & { covered?: number }) => (
  <Choices {...props}>
    <RichText kind="strong" html={props.item.question} style={styles.question} />
  </Choices>
);

export const MultipleChoiceGrammarScreen = observer(function MultipleChoiceGrammarScreen() {
  const { visit, reading } = useQuestions();
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={questionOf}>
      <ExercisePages visit={visit} renderItem={(page) => <AskedPage {...page} covered={COVERED} />} />
      <AlwaysOpenModal sub="Grammar focus" reading={visit.activity?.name} />
    </ExerciseFrame>
  );
});

export const MultipleChoiceReadingScreen = observer(function MultipleChoiceReadingScreen() {
  const { visit, reading } = useQuestions();
  // The text is taken from reading, or from name if reading is missing or empty. The || matters
  // here: with ?? an empty reading would hide the name.
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={questionOf}>
      <ExercisePages visit={visit} renderItem={(page) => <AskedPage {...page} covered={COVERED} />} />
      <AlwaysOpenModal sub="Reading" reading={visit.activity?.reading || visit.activity?.name} />
    </ExerciseFrame>
  );
});

export const MultipleChoiceListeningScreen = observer(function MultipleChoiceListeningScreen() {
  const { visit, reading } = useQuestions();
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={questionOf}>
      <ExercisePages visit={visit} renderItem={(page) => <AskedPage {...page} />} />
      <ActivityRecording visit={visit} />
    </ExerciseFrame>
  );
});

function PicturePage(props: PageProps<Question, Choice>) {
  // The picture gets a fifth of the window height, for example 160 in a window 800 high, and
  // follows when the window changes size. Without a picture only the word is shown.
  const { height } = useWindowDimensions();
  const { word, pictureDownloadURL } = props.item;
  return (
    <Choices {...props}>
      <InstructionBlock html={word} />
      {pictureDownloadURL && (
        <Picture source={pictureDownloadURL} fit="contain" width="100%" height={height / 5} style={styles.picture} />
      )}
    </Choices>
  );
}

export const PictureDescriptionScreen = observer(function PictureDescriptionScreen() {
  const { visit, reading } = useQuestions();
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={exerciseNumber}>
      <ExercisePages visit={visit} renderItem={(page) => <PicturePage {...page} />} />
    </ExerciseFrame>
  );
});

interface Sentence extends Keyed {
  readonly text: string;
  readonly isCorrect: boolean;
}

/**
 * A page made from one stored mistake, with at most two sentences to choose from.
 */
interface Sentences extends Keyed {
  readonly answers: readonly Sentence[];
  readonly explanation: Maybe<string>;
}

interface Mistake extends ActivityItem {
  /**
   * The sentence with the mistake. The right one is in answer.
   */
  readonly question?: string;
  readonly answer?: string;
  readonly explanation?: string;
}

/**
 * Each item becomes one page, and the suffix keeps its two sentences apart: an item with key 7
 * yields 7true and 7false. A sentence that is missing or empty is left out, so a page may have
 * just one. Shuffling keeps the right sentence from standing first each time.
 */
const bothSentences: MakePages<Sentences> = (items) =>
  (items as readonly Mistake[]).map(({ key, question, answer, explanation }) => ({
    key,
    explanation,
    answers: shuffleArray([
      ...(answer ? [{ key: `${key}true`, text: answer, isCorrect: true }] : []),
      ...(question ? [{ key: `${key}false`, text: question, isCorrect: false }] : []),
    ]),
  }));

const MistakePage = observer(function MistakePage({ visit, item, isShown }: PageProps<Sentences, Sentence>) {
  // Decides both that the list is checked and that the explanation may appear, so the explanation
  // cannot show up next to a wrong pick.
  const isSolved = isShown && visit.isCorrect === true;
  return (
    <ExerciseScroll>
      <QuestionFrame>
        <Asked>
          <InstructionBlock html={visit.activity?.name} />
        </Asked>
        <View style={styles.choices}>
          <AnswerChoiceList
            repeats
            answers={item.answers.map((sentence) => ({ ...sentence, name: sentence.text }))}
            selectedAnswer={isShown ? visit.given : null}
            isChecked={isSolved}
            onAnswer={({ key, text, isCorrect }) => {
              // The list got a copy of each sentence with an added name. The answer is rebuilt
              // without it, so what is given and checked has just the fields of Sentence.
              const answer = { key, text, isCorrect };
              visit.give(answer);
              visit.check(isCorrect, { answer });
            }}
          />
        </View>
      </QuestionFrame>
      {isSolved && item.explanation ? (
        <View>
          <Text kind="strong">Explanation</Text>
          <Text style={styles.explanation}>{item.explanation}</Text>
        </View>
      ) : null}
    </ExerciseScroll>
  );
});

export const CommonMistakesScreen = observer(function CommonMistakesScreen() {
  // This screen has its own page maker, because its answers come from two fields of an item and
  // not from a list of answers.
  const { visit, reading } = useExercise<Sentences, Sentence>(bothSentences);
  return (
    <ExerciseFrame visit={visit} reading={reading} titleOf={exerciseNumber}>
      <ExercisePages visit={visit} renderItem={(page) => <MistakePage {...page} />} />
    </ExerciseFrame>
  );
});

const styles = StyleSheet.create({
  asked: { gap: 16 },
  question: { fontSize: THEME.FONT_H5 },
  // The list of answers has its own margins.
  choices: { marginHorizontal: -THEME.BODY_HORIZONTAL },
  picture: { borderRadius: THEME.RADIUS, backgroundColor: THEME.WHITE },
  explanation: { fontSize: THEME.FONT_H7 },
});
