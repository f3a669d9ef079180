/*
 * Opens five bottom sheets from five buttons. Each sheet is driven through a ref handle and not
 * through state: a button calls `open()`, and the content of the answer and settings sheets calls
 * `close()` on the same handle. The reading and article sheets take their brightness from one
 * shared value, so a change in either shows in both.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ArticleSettingsSheet } from '@/ui/ArticleSettingsSheet';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import { Input } from '@/ui/Input';
import { ReadingSettingsModal } from '@/ui/ReadingSettingsModal';
import { Text } from '@/ui/Text';

/**
 * The index counts from 0, so adding 1 gives 'Answer 1' to 'Answer 12'. The texts double as React
 * keys.
 */
const answers = Array.from({ length: 12 }, (_, index) => `Answer ${index + 1}`);

export function Sheets() {
  // A handle is null until its sheet has mounted and filled the ref, hence the `?.` at every call;
  // a press before that does nothing. Opening or closing through a ref does not re-render
  // `Sheets`.
  const long = useRef<SheetHandle>(null);
  const small = useRef<SheetHandle>(null);
  const wide = useRef<SheetHandle>(null);
  const reading = useRef<SheetHandle>(null);
  const article = useRef<SheetHandle>(null);
  // Passed with its setter to both settings sheets. Giving each sheet a state of its own would let
  // the two drift apart.
  const [brightness, setBrightness] = useState(0.7);
  // The explicit `string` lets the setter take any colour; without it the type would be inferred
  // from the theme constant, which may be narrower. The article sheet alone uses it.
  const [background, setBackground] = useState<string>(THEME.BACKGROUND_PRIMARY);
  // Every answer card closes the long sheet and keeps no record of which one was pressed. The
  // three plain sheets differ in size: the first gives no height, the second asks for 200, and the
  // search sheet asks for 2000, more than a phone screen is tall, together with no margin and a
  // `popUpHeight` of 0.
  return (
    <>
      <Button title="Answers" variant="second" onPress={() => long.current?.open()} />
      <Button title="Settings" variant="second" onPress={() => small.current?.open()} />
      <Button title="Search" variant="second" onPress={() => wide.current?.open()} />
      <Button title="Reading" variant="second" onPress={() => reading.current?.open()} />
      <Button title="Article" variant="second" onPress={() => article.current?.open()} />
      <ArticleSettingsSheet
        modalRef={article}
        background={background}
        onChangeBackground={setBackground}
        onzoomOut={() => {}}
        onzoomIn={() => {}}
        brightness={brightness}
        onChangeBrightness={setBrightness}
      />
      <ReadingSettingsModal
        modalRef={reading}
        onzoomOut={() => {}}
        onzoomIn={() => {}}
        brightness={brightness}
        onChangeBrightness={setBrightness}
      />
      <BottomSheet
        modalRef={long}
        rotatable
        label={strings('chooseAnAnswer')}
        HeaderComponent={
          <View style={styles.header}>
            <Text kind="heading">{strings('chooseAnAnswer')}</Text>
          </View>
        }
      >
        <View style={styles.content}>
          {answers.map((answer) => (
            <Card key={answer} onPress={() => long.current?.close()}>
              <Text>{answer}</Text>
            </Card>
          ))}
        </View>
      </BottomSheet>
      <BottomSheet modalRef={small} height={200} background={THEME.ANSWER_BG} label="Settings">
        <View style={styles.content}>
          <Text>សាលារៀន</Text>
          <Button title={strings('close')} onPress={() => small.current?.close()} />
        </View>
      </BottomSheet>
      <BottomSheet modalRef={wide} noMargin popUpHeight={0} height={2000} label={strings('searchBook')}>
        <View style={styles.content}>
          <Input kind="search" icon="search" value="" onChange={() => {}} placeholder={strings('searchBook')} />
        </View>
      </BottomSheet>
    </>
  );
}

/**
 * The header pads itself and draws its own bottom line, because it is passed as `HeaderComponent`
 * and so lies outside the padded `content` view.
 */
const styles = StyleSheet.create({
  header: { padding: 20, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  content: { gap: 12, padding: 20 },
});
