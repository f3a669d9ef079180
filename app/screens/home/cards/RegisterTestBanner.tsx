import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { deepen } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { column } from '@/ui/column';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { INSET } from '@/views/HomeSection';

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
        <View style={styles.place}>
          <Button
            title={strings('registerNow')}
            colors={THEME.KESTA_GRADIENT_4}
            icon="chevron-right"
            onPress={onRegisterTest}
          />
        </View>
      </View>
    </View>
  </LinearGradient>
);

const styles = StyleSheet.create({
  banner: { overflow: 'hidden' },
  column: { ...column, gap: 8, padding: INSET, paddingBottom: 0 },
  area: { height: 220, marginHorizontal: -INSET },
  picture: { position: 'absolute', right: 30, bottom: 0 },
  place: { position: 'absolute', left: INSET, top: 16 },
});
