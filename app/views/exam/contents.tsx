import { StyleSheet, View } from 'react-native';
import { asText } from '@/foundation/html/markup';
import { type ContentSegment, MATH_TYPE } from '@/foundation/questionContent';
import type { AttachedFile, ExamOption, ExamQuestion, Maybe } from '@/foundation/records';
import { Heard } from '@/ui/Heard';
import { KatexMathText } from '@/ui/KatexMathText';
import { QuestionContent } from '@/ui/QuestionContent';
import { useExam, usePdfRoute } from './useExam';

// The content of questions and answers, which is either one text or a list of segments with formulas.

/** Something that can be chosen as an answer: another question, one of its answers, or a segment of its text. */
export type Choice = Partial<ExamQuestion & ContentSegment> & { readonly name?: Maybe<string> };

interface Labelled {
  /** Comes first on the same line, such as "1." or "A." */
  label?: string;
}

export interface ContentProps extends Labelled {
  question: ExamQuestion;
}

export interface ChoiceProps extends ContentProps {
  choice: Choice;
  /** Files are buttons, so a choice within another button draws them beside it. */
  part?: 'words' | 'files';
}

/** An answer or a part of a question. */
export interface PartProps extends ContentProps {
  part: ExamOption;
}

export const isMath = ({ mathType }: Pick<ExamQuestion, 'mathType'>) => mathType?.key === MATH_TYPE.Math.key;

interface LineProps extends Labelled {
  text: Maybe<string>;
  /** The question, which tells whether the text is a formula. */
  of: Pick<ExamQuestion, 'mathType'>;
}

const FIRST_TAGS = /^(?:\s*<[^>]*>)*/;

export function Line({ text, of, label }: LineProps) {
  const isFormula = isMath(of);
  const before = label && (isFormula ? `\\text{${label} }` : `${label} `);
  // Put into the paragraph, since the label would otherwise have a line of its own.
  const labelled = isFormula
    ? `${before}${text ?? ''}`
    : asText(text).replace(FIRST_TAGS, (tags) => `${tags}${before}`);
  return <KatexMathText text={before ? labelled : text} isMath={isFormula} />;
}

export const TextOfQuestion = ({ question, label }: ContentProps) => (
  <Line text={question.question} of={question} label={label} />
);

export const TextOfChoice = ({ choice, question, label, part }: ChoiceProps) =>
  part !== 'files' && (
    <Line text={asText(choice.answerText) || choice.name} of={choice.mathType ? choice : question} label={label} />
  );

interface PiecesProps extends Labelled {
  pieces: Maybe<readonly ContentSegment[]>;
  /** Blanks show the right answer. */
  isAnswer?: boolean;
}

const Pieces = ({ pieces, label, isAnswer }: PiecesProps) => (
  <QuestionContent
    isAnswer={isAnswer}
    textOptions={label ? [{ key: 'label', type: MATH_TYPE.Text, text: label }, ...(pieces ?? [])] : pieces}
    propStyle={styles.pieces}
  />
);

export const PiecesOfQuestion = ({ question, label }: ContentProps) => (
  <Pieces pieces={question.textQuestions} label={label} />
);

export function PiecesOfChoice({ choice, label, part }: ChoiceProps) {
  const { answerOptions, answerFiles } = choice;
  const isPiece = !!choice.type && 'value' in choice;
  const pieces = isPiece ? [choice as ContentSegment] : answerOptions;
  if (part === 'words' && !pieces?.length) return <Heard>{answerFiles?.map(({ name }) => name).join(', ')}</Heard>;
  return (
    <View style={styles.files}>
      {part !== 'files' && <Pieces isAnswer pieces={pieces} label={label} />}
      {part !== 'words' && <SmallFiles files={answerFiles} />}
    </View>
  );
}

/** An answer or a part of a question: a picture, or a list of segments. */
export function PiecesOfPart({ part: { file, textOptions }, label }: Omit<PartProps, 'question'>) {
  const { onViewImage } = useExam();
  const route = usePdfRoute();
  if (!file) return <Pieces pieces={textOptions} label={label} />;
  return (
    <View style={styles.files}>
      {label && <QuestionContent isText text={label} />}
      <QuestionContent file={file} route={route} onImage={() => onViewImage([file], 0)} />
    </View>
  );
}

/** Pictures as small as a word, and links to other files. */
export function SmallFiles({ files }: { files?: Maybe<readonly AttachedFile[]> }) {
  const { onViewImage } = useExam();
  const route = usePdfRoute();
  if (!files?.length) return null;
  return (
    <View style={styles.files}>
      {files.map((file, place) => (
        <QuestionContent key={file.key} file={file} route={route} onImage={() => onViewImage(files, place)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  files: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  // Otherwise all items in a column would be as high as the highest.
  pieces: { flexGrow: 0, flexShrink: 1, flexBasis: 'auto' },
});
