import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { orderByAsc } from '@/foundation/commonUtils';
import type { ContentSegment } from '@/foundation/questionContent';
import type { PlacementTestOption } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { HOVERED } from '@/ui/accent';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

type Entry = PlacementTestOption & ContentSegment;

interface Props {
  modalRef: Ref<SheetHandle>;
  /** What is being answered, since the sheet may cover it. */
  question?: ReactNode;
  entries: readonly object[];
  /** The entries are words of a listening question. */
  isHeard: boolean;
  onChoose: (entry: object) => void;
}

/** A sheet with answers to choose from. */
export const ChoiceSheet = ({ modalRef, question, entries, isHeard, onChoose }: Props) => (
  <BottomSheet
    modalRef={modalRef}
    height="auto"
    label={strings('chooseAnAnswer')}
    HeaderComponent={<View style={styles.handle} />}
  >
    {question && <View style={styles.question}>{question}</View>}
    <View style={styles.words}>
      {orderByAsc(entries as readonly Entry[], isHeard ? 'name' : 'shuffleOrder').map((entry) => (
        <Touchable
          key={entry.key}
          onPress={() => onChoose(entry)}
          style={({ hovered }) => [styles.word, hovered && HOVERED]}
        >
          <Word entry={entry} isHeard={isHeard} />
        </Touchable>
      ))}
    </View>
  </BottomSheet>
);

/** A word of a text is a segment, which may be a formula. */
function Word({ entry, isHeard }: { entry: Entry; isHeard: boolean }) {
  const pieces = isHeard ? null : (entry.answerOptions ?? entry.textOptions ?? (entry.type && [entry]));
  if (pieces)
    return <QuestionContent isAnswer textOptions={pieces} textStyle={styles.letters} propStyle={styles.pieces} />;
  return (
    <Text kind="heading" role="none">
      {isHeard ? entry.name : entry.text}
    </Text>
  );
}

const styles = StyleSheet.create({
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 10,
    borderRadius: 2,
    backgroundColor: THEME.BORDER_LIGHT_COLOR,
  },
  question: {
    flexDirection: 'row',
    paddingVertical: 12,
    paddingHorizontal: THEME.BODY_HORIZONTAL_18,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_COLOR,
  },
  words: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 12,
    paddingVertical: 20,
    paddingHorizontal: THEME.BODY_HORIZONTAL_18,
  },
  word: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 64,
    minHeight: 52,
    maxWidth: '100%',
    paddingVertical: 8,
    paddingHorizontal: 18,
    borderWidth: 1.5,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
  },
  // As wide as its content.
  pieces: { flex: -1, maxWidth: '100%' },
  letters: { fontSize: THEME.FONT_H6 },
});
