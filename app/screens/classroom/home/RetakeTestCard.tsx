import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Maybe, Named } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Picture } from '@/ui/Picture';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';

interface Props {
  program: Maybe<Named>;
  label?: Maybe<string>;
  language: Language;
  onPress: () => unknown;
}

/** Offers another placement test. */
export const RetakeTestCard = ({ program, label, language, onPress }: Props) => (
  <PressArea onPress={onPress} style={styles.card}>
    <Picture source={THEME.RETAKE_TEST} size={104} style={styles.picture} />
    <Text kind="heading">{strings('testingCenter')}</Text>
    <View style={styles.texts}>
      <Text kind="strong">{textIn(language, program)}</Text>
      {label ? <Text kind="note">{label}</Text> : null}
    </View>
    <Button
      title={strings('takeTestingExam')}
      colors={THEME.SCHOOL_FEE}
      icon="arrow-right"
      onPress={onPress}
      style={styles.button}
    />
  </PressArea>
);

const styles = StyleSheet.create({
  card: { ...SURFACES.card, gap: 8, minHeight: 148, padding: 16, overflow: 'hidden' },
  picture: { position: 'absolute', right: 8, bottom: 8 },
  texts: { marginRight: 104 },
  button: { alignSelf: 'flex-start', marginTop: 4 },
});
