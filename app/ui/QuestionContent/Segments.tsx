/*
 * Draws the segments of a question in a row that wraps like a text. `partsOf` first turns them
 * into parts with their numbers and signs, then `Drawn` picks a view for each. Where parts share a
 * line, screen readers would hear them in pieces, so the pieces are hidden and `Heard` carries the
 * whole sentence.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { ContentSegment } from '@/foundation/questionContent';
import { THEME } from '@/foundation/theme';
import { Heard } from '../Heard';
import { MathText } from '../MathText';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { type Numbering, type Part, partsOf, sentenceOf } from './parts';
import { Words } from './Words';

interface Look {
  textStyle?: StyleProp<TextStyle>;
  /** Called when a blank is pressed. */
  onPress?: () => void;
}

export interface SegmentsProps extends Look, Numbering {
  textOptions: readonly ContentSegment[];
  /** Style of the row around all segments. */
  propStyle?: StyleProp<ViewStyle>;
}

/** Shows the segments of a question as one flowing text. */
export function Segments({ textOptions, textStyle, propStyle, onPress, ...numbering }: SegmentsProps) {
  const parts = partsOf(textOptions, numbering);
  // False if each part stands alone on its line. Then nothing is hidden, and the parts are read
  // one by one.
  const isMixed = parts.some(({ flows }) => flows);
  return (
    <View style={[styles.row, propStyle]}>
      {/* It is drawn word by word. */}
      {isMixed && <Heard>{sentenceOf(parts)}</Heard>}
      {parts.map((part, index) => (
        <Drawn key={index} part={part} textStyle={textStyle} onPress={onPress} />
      ))}
    </View>
  );
}

function Drawn({ part: { kind, text, flows, signs }, textStyle, onPress }: Look & { part: Part }) {
  if (kind === 'tab') return <View style={styles.tab} />;
  // As wide as the row but without height, so it fills a line and pushes the next part onto a new
  // one.
  if (kind === 'enter') return <View style={styles.enter} />;
  // Returned without a view around it, so that each word can wrap in the row by itself.
  if (kind === 'text') return <Words html={text} textStyle={textStyle} flows={flows} />;
  const drawn =
    kind === 'gap' ? (
      <Gap text={text} textStyle={textStyle} onPress={onPress} />
    ) : (
      <MathText math={text} style={textStyle} />
    );
  // A blank that can be pressed stays reachable for screen readers, though the sentence names it
  // too. Its signs are hidden in any case, since the sentence has them.
  return (
    <View aria-hidden={flows && !(kind === 'gap' && onPress)} style={styles.joined}>
      {drawn}
      {signs ? (
        <Text aria-hidden style={textStyle}>
          {signs}
        </Text>
      ) : null}
    </View>
  );
}

function Gap({ text, textStyle, onPress }: Look & { text: string }) {
  const words = (
    <Text color={onPress && THEME.LINK} style={textStyle}>
      {text}
    </Text>
  );
  // Without `onPress` it is plain text, so that no button is announced that does nothing.
  return onPress ? (
    <Touchable onPress={onPress} hitSlop={10} style={styles.gap}>
      {words}
    </Touchable>
  ) : (
    words
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  tab: { paddingHorizontal: THEME.BODY_HORIZONTAL },
  enter: { flexBasis: '100%', height: 0 },
  // What was chosen for it may be longer than a line.
  gap: { flexShrink: 1, maxWidth: '100%' },
  joined: { flexDirection: 'row', flexShrink: 1, maxWidth: '100%', alignItems: 'center', marginRight: 5 },
});
