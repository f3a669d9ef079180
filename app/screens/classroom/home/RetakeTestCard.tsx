import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { Maybe, Named } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { GradientBehind } from '@/views/GradientBehind';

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
    <Touchable onPress={onPress} style={styles.button}>
      <GradientBehind colors={THEME.SCHOOL_FEE} />
      <Text kind="strong" color={THEME.WHITE}>
        {strings('takeTestingExam')}
      </Text>
      <Icon name="arrow-right" size={18} color={THEME.WHITE} />
    </Touchable>
  </PressArea>
);

const styles = StyleSheet.create({
  card: {
    gap: 8,
    minHeight: 148,
    padding: 16,
    borderRadius: 16,
    backgroundColor: THEME.WHITE,
    overflow: 'hidden',
    boxShadow: '0 1px 2px rgba(32,33,54,.05), 0 6px 18px rgba(32,33,54,.05)',
  },
  picture: { position: 'absolute', right: 8, bottom: 8 },
  texts: { marginRight: 104 },
  button: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    marginTop: 4,
    paddingHorizontal: 18,
    borderRadius: THEME.RADIUS_BUTTON,
    overflow: 'hidden',
  },
});
