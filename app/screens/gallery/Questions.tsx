/*
 * Displays question texts, formulas, files and answer controls with fixed content. `piece` builds
 * the segments that `QuestionContent` draws, and one list of formulas runs through both math
 * components, so their results can be compared. `Questions` keeps the chosen answer and the filled
 * word, while `Answers` keeps its own tick, text and files, so typing there does not re-render the
 * formulas above.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ContentSegment, MATH_TYPE } from '@/foundation/questionContent';
import type { WorkFile } from '@/foundation/records';
import { storedPicture } from '@/foundation/storedPicture';
import { THEME } from '@/foundation/theme';
import { type AnswerChoice, AnswerChoiceList } from '@/ui/AnswerChoiceList';
import { Card } from '@/ui/Card';
import { KatexMathText } from '@/ui/KatexMathText';
import { MathText } from '@/ui/MathText';
import { useAppNavigation } from '@/ui/navigation';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text as Words } from '@/ui/Text';
import { WorkForm } from '@/views/homework/WorkForm';
import { AnswerSlot } from '@/views/questions/AnswerSlot';
import { OptionRow } from '@/views/questions/OptionRow';

/**
 * `Math` is renamed so that the global `Math` stays reachable in this module. `Text` is taken here
 * as a segment type, which is why the text component is imported as `Words`.
 */
const { Text, Math: Formula, FillText, FillMath, Tab, Enter } = MATH_TYPE;
/**
 * The key joins the type's key and the text, so two pieces of the same type and text in one list
 * would collide. `Enter` and `Tab` both have empty text and stay apart by their type alone.
 */
const piece = (type: ContentSegment['type'], text = '') => ({ key: `${type?.key} ${text}`, type, text });

/**
 * The three formulas are written in three ways: inside \( \), inside $ $, and bare. The numbers
 * agree with the blanks: 12 / 3 is 4, and its square root, 2, is not smaller than two. The order
 * matters too, because the dark card shows `slice(0, 2)`, the opening sentence and the fraction.
 */
const question = [
  piece(Text, '<p>ចូរគណនា <b>តម្លៃនៃប្រភាគ</b></p>'),
  piece(Formula, '\\(\\frac{a}{b}\\)'),
  piece(Text, '<p>ប្រសិនបើ</p>'),
  piece(Formula, '$a = 12$'),
  piece(Text, 'and'),
  piece(Formula, 'b = 3'),
  piece(Text, '. The result is'),
  piece(FillMath, '4'),
  piece(Text, 'and its square root is <i>not smaller</i> than'),
  piece(FillText, 'two'),
  piece(Enter),
  piece(Tab),
  piece(Text, 'ជ្រើសរើសចម្លើយមួយ'),
];
const plain = [
  piece(Text, '<p>A question without formulas is one text, which wraps as texts do. តើរុក្ខជាតិត្រូវការអ្វីខ្លះ?</p>'),
];
/**
 * One blank between two texts, used with `fillTheBlank`; the word that `Questions` puts in is the
 * same 'runs' that the blank carries.
 */
const choice = [piece(Text, 'The dog'), piece(FillText, 'runs'), piece(Text, 'after the cat.')];

/**
 * Backslashes are doubled for the string literal: '\\frac' holds \frac, and '\\\\' in the matrix
 * holds the \\ that ends a row. Each formula is also its own React key, so none may occur twice.
 * The last one stops inside an open group, which gives both renderers input that is not complete
 * TeX.
 */
const formulas = [
  'x = \\frac{-b \\pm \\sqrt{b^2 - 4ac}}{2a}',
  '\\text{ផ្ទៃក្រឡា} = \\frac{\\text{បាត} \\times \\text{កម្ពស់}}{2}',
  'x < 3 \\text{ បើ a < b}',
  '\\left(\\begin{matrix} 1 & 2 \\\\ 3 & 4 \\\\ 5 & 6 \\end{matrix}\\right)',
  '\\ce{2H2 + O2 -> 2H2O}',
  '\\underbrace{1 + 2 + \\dots + n}_{n \\text{ numbers}} = \\sum_{k=1}^{n} k',
  '\\frac{a',
];

const photo = { key: 'p', type: 'image', filename: 'a.jpg', downloadUrl: storedPicture('samples/photo-classroom.jpg') };
/**
 * The base for the other file records, which spread it and replace `key` and `name`. A copy that
 * kept the key 'f' would clash with this one in a list.
 */
const lesson = {
  key: 'f',
  type: 'file',
  name: 'lesson-pythagoras.pdf',
  filename: 'lesson.pdf',
  fileType: 'application/pdf',
  downloadUrl: storedPicture('samples/lesson-pythagoras.pdf'),
};

const longName = 'Another answer, which is so long that it needs a second line on a phone';

/**
 * The third answer has no `equation`. The list drawn with a math type therefore takes `slice(0,
 * 2)`, the two answers that have one.
 */
const answers = [
  { key: '1', name: 'A right answer', equation: '\\frac{1}{2}', isCorrect: true },
  { key: '2', name: 'ចម្លើយខុស', equation: '\\sqrt{14}', isCorrect: false },
  { key: '3', name: 'Another wrong one, which is so long that it needs a second line on a phone', isCorrect: false },
];

const nothing = () => {};

/** Where answers are picked, chosen and written. */
function Answers() {
  // Both option rows read and flip this one flag, so they are ticked together and show the right
  // and the wrong look in the same state.
  const [isPicked, setPicked] = useState(false);
  const [text, setText] = useState('');
  // Starts with two files, keys 'f' and 'h'. Removal compares by reference, so the form has to
  // hand back the very object it was given; an equal copy would remove nothing. The form's
  // `opening` is `files[1]`: once either file is gone the list has one entry, `files[1]` is
  // undefined, and `?? null` turns that into null.
  const [files, setFiles] = useState<readonly WorkFile[]>([lesson, { ...lesson, key: 'h', name: `${longName}.pdf` }]);
  // The four slots go from empty, to filled, to right, to wrong with a model answer beside it. The
  // fraction in slot 2 has single backslashes because a quoted JSX attribute does not process
  // escapes, unlike the strings in `formulas`.
  return (
    <Card style={styles.answers}>
      {[false, true].map((isRight) => (
        <OptionRow
          key={String(isRight)}
          marks={['check-square', 'square']}
          role="checkbox"
          isPicked={isPicked}
          isRight={isRight}
          onPress={() => setPicked(!isPicked)}
        >
          <Words>{longName}</Words>
        </OptionRow>
      ))}
      <AnswerSlot num={1} prompt="Choose an answer" onPress={nothing} />
      <AnswerSlot num={2} prompt="Choose an answer" onPress={nothing}>
        <KatexMathText isMath text="\frac{1}{2}" />
      </AnswerSlot>
      <AnswerSlot num={3} prompt="" disabled isRight onPress={nothing}>
        <Words>{longName}</Words>
      </AnswerSlot>
      <AnswerSlot num={4} prompt="" disabled isRight={false} model={<Words>ខុស</Words>} onPress={nothing}>
        <Words>ត្រូវ</Words>
      </AnswerSlot>
      <WorkForm
        text={text}
        placeholder="Answer ..."
        attachTitle="Attach file"
        submitTitle="Submit answers"
        files={files}
        opening={files[1] ?? null}
        locked={false}
        onChangeText={setText}
        onAttach={nothing}
        onSubmit={nothing}
        onOpenFile={nothing}
        onRemoveFile={(file) => setFiles(files.filter((other) => other !== file))}
      />
    </Card>
  );
}

export function Questions() {
  // Shared by the three answer lists below, so a choice made in one is passed as the selection to
  // the other two as well. Undefined means nothing is chosen yet.
  const [answer, setAnswer] = useState<AnswerChoice>();
  const { navigate } = useAppNavigation();
  // Undefined stands for an empty blank. Each press toggles it: undefined becomes 'runs' and
  // `selectedAnswer` is { text: 'runs' }; the next press brings back undefined and null.
  const [word, setWord] = useState<string>();
  return (
    <>
      <Card>
        <QuestionContent textOptions={question} />
      </Card>
      <Card>
        <QuestionContent textOptions={question} isAnswer />
      </Card>
      <Card>
        <QuestionContent textOptions={plain} />
      </Card>
      <Card>
        <QuestionContent
          textOptions={choice}
          fillTheBlank
          indexField={2}
          selectedAnswer={word ? { text: word } : null}
          onPress={() => setWord(word ? undefined : 'runs')}
        />
      </Card>
      <Card style={styles.wraps}>
        <QuestionContent file={photo} onImage={() => navigate('VIEW_BIG_IMAGE', { data: [photo] })} />
        <QuestionContent file={lesson} />
        <QuestionContent
          file={{ ...lesson, key: 'g', name: 'missing.pdf', downloadUrl: storedPicture('missing.pdf') }}
        />
      </Card>
      <Card style={[styles.wraps, styles.dark]}>
        <QuestionContent textOptions={question.slice(0, 2)} textStyle={{ color: THEME.WHITE, fontSize: 20 }} />
      </Card>
      <Card style={styles.column}>
        {formulas.map((math) => (
          <MathText key={math} math={math} />
        ))}
      </Card>
      <Card style={styles.column}>
        <KatexMathText text="<p>A <b>text</b> of a question</p>" />
        {formulas.map((text) => (
          <KatexMathText key={text} text={text} isMath />
        ))}
      </Card>
      <View style={styles.choices}>
        <AnswerChoiceList answers={answers} selectedAnswer={answer} onAnswer={setAnswer} />
        <AnswerChoiceList answers={answers} selectedAnswer={answer} onAnswer={setAnswer} isTest />
        <AnswerChoiceList
          answers={answers.slice(0, 2)}
          selectedAnswer={answer}
          onAnswer={setAnswer}
          isTest
          mathType={Formula.key}
        />
      </View>
      <Answers />
    </>
  );
}

/**
 * The negative margin in `choices` cancels the body's horizontal space on both sides: at a value
 * of 16 the lists reach 16 further left and right. `dark` uses the text colour as background, so
 * text on it needs a light colour of its own, as the dark card passes through `textStyle`.
 */
const styles = StyleSheet.create({
  wraps: { flexWrap: 'wrap' },
  answers: { flexDirection: 'column', alignItems: 'stretch', backgroundColor: THEME.BACKGROUND_INVALID },
  choices: { marginHorizontal: -THEME.BODY_HORIZONTAL },
  column: { flexDirection: 'column', alignItems: 'flex-start' },
  dark: { backgroundColor: THEME.TEXT },
});
