import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { HOVERED } from '@/ui/accent';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { IconButton } from '@/ui/Button';
import { Touchable } from '@/ui/Touchable';
import type { Choice } from '@/views/exam/contents';
import type { Look } from './looks';

/** A sheet with answers to choose from. The view of the question provides them. */
export const AnswerSheet = observer(function AnswerSheet({ look: { writing } }: { look: Look }) {
  const { exam } = useStores();
  const { answersModal, selectedQuestionModal: question } = exam;
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    exam.modalRef = { open: () => sheet.current?.open(), close: () => sheet.current?.close() };
  }, [exam]);
  return (
    <BottomSheet
      hasButton
      modalRef={sheet}
      rotatable
      height="auto"
      label={strings('chooseAnAnswer')}
      HeaderComponent={
        <View style={styles.header}>
          <View style={styles.question}>{question && <writing.Question question={question} />}</View>
          <IconButton icon="x" label={strings('close')} onPress={() => sheet.current?.close()} />
        </View>
      }
    >
      <View style={styles.choices}>
        {question &&
          (answersModal as readonly Choice[]).map((choice) => (
            <View key={choice.key} style={styles.row}>
              <Touchable
                onPress={() => exam.onModalSelectAnswer(choice)}
                style={({ hovered }) => [styles.choice, hovered && HOVERED]}
              >
                <writing.Choice choice={choice} question={question} part="words" />
              </Touchable>
              <writing.Choice choice={choice} question={question} part="files" />
            </View>
          ))}
      </View>
    </BottomSheet>
  );
});

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingVertical: 10,
    paddingLeft: THEME.BODY_HORIZONTAL_18,
    paddingRight: 8,
    borderBottomWidth: 1,
    borderColor: THEME.BORDER_COLOR,
  },
  question: { flex: 1, justifyContent: 'center', minHeight: 44 },
  choices: { gap: 10, padding: THEME.BODY_HORIZONTAL_18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  choice: {
    flex: 1,
    justifyContent: 'center',
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderWidth: 1.5,
    borderColor: THEME.BORDER_LIGHT_COLOR,
    borderRadius: THEME.CARD_RADIUS,
  },
});
