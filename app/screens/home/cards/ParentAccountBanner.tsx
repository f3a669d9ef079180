import { StyleSheet, View } from 'react-native';
import { SCHOOL, ZENT_SCHOOL } from '@/foundation/schoolFlavours';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { HomeSection } from '@/views/HomeSection';

const colors = SCHOOL.key === ZENT_SCHOOL.key ? SCHOOL.primary_gradient_colors : SCHOOL.sub_gradient_color;

interface Props {
  loginType?: string | null;
  onPress: () => unknown;
}

/** Invites parents to create an account. */
export const ParentAccountBanner = ({ loginType, onPress }: Props) => (
  <HomeSection title="parentAccount">
    <View style={styles.card}>
      <View style={styles.words}>
        <Text>{strings('createParentAccMessage')}</Text>
        <Button
          title={strings(loginType === 'PARENT' ? 'studentAccount' : 'signUpNow')}
          colors={colors}
          onPress={onPress}
        />
      </View>
      <Picture source={THEME.KESTA_PARENT} width={130} height={120} style={styles.picture} />
    </View>
  </HomeSection>
);

const styles = StyleSheet.create({
  card: {
    ...SURFACES.card,
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingLeft: 16,
    borderRadius: THEME.CARD_RADIUS,
    overflow: 'hidden',
  },
  words: { flex: 1, alignItems: 'flex-start', gap: 14, paddingVertical: 18 },
  picture: { borderRadius: THEME.CARD_RADIUS },
});
