/*
 * Draws the school's logo, its name in two languages and three buttons, one for each kind of
 * account. It keeps no state: a press goes straight to the callback that the parent passed for
 * that button. The logo takes the height that the texts and buttons leave free within
 * `BrightPage`.
 */
import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { SURFACES, THEME } from '@/foundation/theme';
import { ACCENT } from '@/ui/accent';
import { BattambangBold } from '@/ui/fonts';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { BrightPage } from './BrightPage';

interface Props {
  onLecturer: () => void;
  onGuardian: () => void;
  onStudent: () => void;
}

/** The school's greeting is always in Khmer. */
export const AccountTypeChooserView = ({ onLecturer, onGuardian, onStudent }: Props) => (
  <BrightPage>
    <View style={styles.free}>
      <Picture source={SCHOOL.logo} width="40%" height="80%" />
    </View>
    <View style={styles.texts}>
      <Text kind="strong" language="kh" color={ACCENT} style={styles.centred}>
        {SCHOOL.khName}
      </Text>
      <Text kind="title" language="en" color={ACCENT} style={styles.centred}>
        {SCHOOL.name}
      </Text>
      <Text kind="note" language="kh" color={THEME.SUB_TITLE} style={styles.centred}>
        បណ្តាញអប់រំសង្គមដំបូងគេនៅព្រះរាជាណាចក្រកម្ពុជា។ រៀនស្រាវជ្រាវ ចែករំឡែក ធ្វើតេស្ត អានសៀវភៅ និងធ្វើកិច្ចការផ្សេងៗ
      </Text>
    </View>
    <View style={styles.buttons}>
      <Choice title="គណនីសាស្ត្រាចារ្យ" onPress={onLecturer} isFilled />
      <Choice title="គណនីអាណាព្យាបាល" onPress={onGuardian} />
      <Choice title="គណនីសិស្ស" onPress={onStudent} />
    </View>
  </BrightPage>
);

/**
 * Without `isFilled` the button is white with the normal text colour; only the lecturer's is
 * filled. The order of the styles matters: `filled` has to follow `choice` to replace its white,
 * and `hovered` comes last so that its shadow replaces that of the card.
 */
const Choice = ({ title, isFilled, onPress }: { title: string; isFilled?: boolean; onPress: () => void }) => (
  <Touchable
    onPress={onPress}
    style={({ hovered }) => [styles.choice, isFilled && styles.filled, hovered && styles.hovered]}
  >
    <Text language="kh" color={isFilled ? THEME.WHITE : THEME.TEXT} style={[BattambangBold, styles.centred]}>
      {title}
    </Text>
  </Touchable>
);

/**
 * `free` grows into the spare height but keeps at least 150, so in a low window the page becomes
 * longer and scrolls instead of squeezing the logo away.
 */
const styles = StyleSheet.create({
  free: { flex: 1, minHeight: 150, alignItems: 'center', justifyContent: 'center' },
  texts: { alignItems: 'center', gap: 4 },
  centred: { textAlign: 'center' },
  buttons: { gap: 14, paddingTop: 26 },
  choice: {
    minHeight: 56,
    justifyContent: 'center',
    paddingVertical: 10,
    paddingHorizontal: 20,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.WHITE,
    boxShadow: SURFACES.card.boxShadow,
  },
  filled: { backgroundColor: ACCENT },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
});
