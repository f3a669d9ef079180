import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { deepen } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { COLUMN, INSET } from './Section';

/** Invites applicants to the placement test. */
export const RegisterTestBanner = ({ onRegisterTest }: { onRegisterTest: () => void }) => (
  <LinearGradient colors={deepen(THEME.KESTA_GRADIENT_3, 4.5)} style={styles.banner}>
    <View style={styles.column}>
      <Text kind="title" color={THEME.WHITE}>
        {strings('registerTest')}
      </Text>
      <Text color="rgba(255,255,255,0.85)">{strings('registerTestMessage')}</Text>
      <View style={styles.area}>
        <Picture source={THEME.KESTA_REGISTER} width={430} height={260} fit="cover" style={styles.picture} />
        <Touchable onPress={onRegisterTest} style={styles.place}>
          <LinearGradient
            colors={THEME.KESTA_GRADIENT_4}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.button}
          >
            <Text kind="strong">{strings('registerNow')}</Text>
            <Icon name="chevron-right" size={18} />
          </LinearGradient>
        </Touchable>
      </View>
    </View>
  </LinearGradient>
);

const styles = StyleSheet.create({
  banner: { overflow: 'hidden' },
  column: { width: '100%', maxWidth: COLUMN, alignSelf: 'center', gap: 8, padding: INSET, paddingBottom: 0 },
  area: { height: 220, marginHorizontal: -INSET },
  picture: { position: 'absolute', right: 30, bottom: 0 },
  place: { position: 'absolute', left: INSET, top: 16 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
  },
});
