import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { SCHOOL, ZENT_SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { deepen } from '@/ui/accent';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { Section } from './Section';

const colors = deepen(SCHOOL.key === ZENT_SCHOOL.key ? SCHOOL.primary_gradient_colors : SCHOOL.sub_gradient_color, 4.5);

interface Props {
  loginType?: string | null;
  onPress: () => unknown;
}

/** Invites guardians to an account of their own. */
export const ParentAccountBanner = ({ loginType, onPress }: Props) => (
  <Section title="parentAccount">
    <View style={styles.card}>
      <View style={styles.words}>
        <Text>{strings('createParentAccMessage')}</Text>
        <Touchable onPress={onPress}>
          <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.button}>
            <Text kind="strong" color={THEME.WHITE}>
              {strings(loginType === 'PARENT' ? 'studentAccount' : 'signUpNow')}
            </Text>
          </LinearGradient>
        </Touchable>
      </View>
      <Picture source={THEME.KESTA_PARENT} width={130} height={120} style={styles.picture} />
    </View>
  </Section>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingLeft: 16,
    borderRadius: THEME.CARD_RADIUS,
    overflow: 'hidden',
    backgroundColor: THEME.WHITE,
    boxShadow: '0 1px 2px rgba(32,33,54,.05), 0 6px 18px rgba(32,33,54,.06)',
  },
  words: { flex: 1, alignItems: 'flex-start', gap: 14, paddingVertical: 18 },
  button: { minHeight: 44, paddingHorizontal: 22, justifyContent: 'center', borderRadius: 22 },
  picture: { borderRadius: THEME.CARD_RADIUS },
});
