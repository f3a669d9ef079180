import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { htmlToString } from '@/foundation/formatUtils';
import { type ContentSegment, isBlank, isEnter, isFormula, isTab, texOf } from '@/foundation/questionContent';
import { THEME } from '@/foundation/theme';
import { MathText } from '../MathText';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { Words } from './Words';

export interface SegmentsProps {
  textOptions: readonly ContentSegment[];
  textStyle?: StyleProp<TextStyle>;
  /** Of the row that holds the pieces. */
  propStyle?: StyleProp<ViewStyle>;
  /** Blanks show what belongs into them. */
  isAnswer?: boolean;
  /** Blanks show the word that was chosen, or the question's number. */
  fillTheBlank?: boolean;
  /** The question's place in its list, from 0. */
  indexField?: number;
  selectedAnswer?: { readonly text?: string } | null;
  /** A blank was pressed. */
  onPress?: () => void;
}

const gap = (number: number) => `.....(${number}).....`;

/** What each blank shows, by its place among the pieces. */
function gapsOf({ textOptions, isAnswer, fillTheBlank, indexField = 0, selectedAnswer }: SegmentsProps) {
  const blanks = textOptions.filter((piece) => !isAnswer && !isTab(piece) && !isEnter(piece) && isBlank(piece));
  const textOf = (index: number) => (fillTheBlank ? selectedAnswer?.text || gap(indexField + 1) : gap(index + 1));
  return new Map(blanks.map((piece, index) => [piece, textOf(index)]));
}

/** The pieces of a question in one flow of text. */
export function Segments(props: SegmentsProps) {
  const { textOptions, textStyle, propStyle, onPress } = props;
  const gaps = gapsOf(props);
  const isLineEnd = (piece?: ContentSegment) => !piece || isEnter(piece);
  const flows = (index: number) => !isLineEnd(textOptions[index - 1]) || !isLineEnd(textOptions[index + 1]);
  const heard = textOptions.map(
    (piece) => gaps.get(piece) ?? (isFormula(piece) ? texOf(piece.text ?? '') : htmlToString(piece.text)),
  );
  const isMixed = textOptions.some((_piece, index) => flows(index));

  function draw(piece: ContentSegment, index: number) {
    if (isTab(piece)) return <View key={piece.key} style={styles.tab} />;
    if (isEnter(piece)) return <View key={piece.key} style={styles.enter} />;
    const blank = gaps.get(piece);
    if (blank) return <Gap key={piece.key} text={blank} textStyle={textStyle} onPress={onPress} />;
    if (!isFormula(piece))
      return <Words key={piece.key} html={piece.text} textStyle={textStyle} flows={flows(index)} />;
    return (
      <View key={piece.key} aria-hidden={isMixed}>
        <MathText math={piece.text ?? ''} style={textStyle} />
      </View>
    );
  }
  return (
    <View style={[styles.row, propStyle]}>
      {isMixed && <Text style={styles.heard}>{heard.join(' ')}</Text>}
      {textOptions.map(draw)}
    </View>
  );
}

function Gap({ text, textStyle, onPress }: { text: string } & Pick<SegmentsProps, 'textStyle' | 'onPress'>) {
  const words = (
    <Text color={onPress && THEME.LINK} style={[styles.gap, textStyle]}>
      {text}
    </Text>
  );
  if (!onPress) return <View aria-hidden>{words}</View>;
  return (
    <Touchable onPress={onPress} hitSlop={10}>
      {words}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  tab: { paddingHorizontal: THEME.BODY_HORIZONTAL },
  enter: { flexBasis: '100%', height: 0 },
  gap: { marginLeft: 2, marginRight: 6 },
  /** The sentence as a whole, for screen readers: its words stand one by one. */
  heard: {
    ...StyleSheet.absoluteFill,
    color: 'transparent',
    overflow: 'hidden',
    pointerEvents: 'none',
    userSelect: 'none',
  },
});
