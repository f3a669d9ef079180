import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ExamQuestion, ExamSection, Maybe } from '@/foundation/records';
import { MATH_TYPE } from '@/foundation/questionContent';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { KatexMathText } from '@/ui/KatexMathText';
import { QuestionContent } from '@/ui/QuestionContent';
import { RichText } from '@/ui/RichText';
import { Text } from '@/ui/Text';

interface Props extends Pick<ExamSection, 'question' | 'mathType' | 'point' | 'score' | 'files'> {
  /** A number in front of the title. */
  num?: number;
  /** For the instruction of a section. Otherwise it is a question. */
  isSection?: boolean;
  /** For the title of a column. */
  isHighlight?: boolean;
}

/** "(5pt) " */
const pointsText = (point: Maybe<number>) => (point ? `(${point}${strings('pt')}) ` : '');

/** "3pt ", also for 0. Empty if it is not a score. */
function scoreText(score: ExamSection['score']) {
  const isScore = score !== null && score !== undefined && score !== '' && Number(score) >= 0;
  return isScore ? `${Number(score)}${strings('pt')} ` : '';
}

/** Number and points in front of a section's title. */
const Figures = ({ num, point, score }: Props) => (
  <>
    {num !== undefined && <Text kind="strong" color={ACCENT}>{`${num}. `}</Text>}
    {pointsText(point)}
    {scoreText(score) ? (
      <Text kind="strong" color={THEME.LINK}>
        {scoreText(score)}
      </Text>
    ) : null}
  </>
);

const AttachmentMark = ({ files }: Props) =>
  files?.length ? (
    <View accessible role="img" aria-label={strings('attach')} style={styles.mark}>
      <Icon name="paperclip" size={14} color={THEME.WHITE} />
    </View>
  ) : null;

/** "1 . (2pt)" above a question. */
const NumberLine = ({ num, point }: Props) =>
  num === undefined && !point ? null : (
    <Text kind="strong">{`${num === undefined ? '' : `${num} . `}${pointsText(point)}`}</Text>
  );

/** The title of a section or a question that is one text. */
export const ExamQuestionHeader = memo(function ExamQuestionHeader(props: Props) {
  const { question, mathType, isSection, isHighlight } = props;
  if (!isSection) {
    return (
      <View style={[styles.question, isHighlight && styles.highlight]}>
        <NumberLine {...props} />
        <KatexMathText text={question} isMath={mathType?.key === MATH_TYPE.Math.key} />
      </View>
    );
  }
  return (
    <View style={[styles.section, isHighlight && styles.highlight]}>
      <Text kind="strong" style={styles.title}>
        <Figures {...props} />
        {question}
      </Text>
      <AttachmentMark {...props} />
    </View>
  );
});

/** The title of a question with formulas, which is a list of segments. Without segments it is that of a section. */
export function ExamQuestionHeaderNew(props: Props & { textOptions?: ExamQuestion['textQuestions'] }) {
  const { question, isSection, isHighlight, textOptions } = props;
  if (question) {
    return (
      <View style={[styles.section, isHighlight && styles.highlight]}>
        <Text kind="strong">
          <Figures {...props} />
        </Text>
        <View style={styles.title}>
          <RichText html={question} kind="strong" gap={0} />
        </View>
        <AttachmentMark {...props} />
      </View>
    );
  }
  if (isSection || !textOptions) return null;
  return (
    <View style={[styles.question, isHighlight && styles.highlight]}>
      <NumberLine {...props} />
      <QuestionContent textOptions={textOptions} />
    </View>
  );
}

const styles = StyleSheet.create({
  // Khmer titles have higher lines than the figures in front of them.
  section: { flexDirection: 'row', alignItems: 'baseline', gap: 2 },
  title: { flex: 1 },
  question: { gap: 4 },
  highlight: { padding: 10, borderRadius: THEME.RADIUS, backgroundColor: THEME.BACKGROUND },
  mark: {
    alignSelf: 'flex-start',
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: ACCENT,
  },
});
