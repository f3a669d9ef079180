import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';

/** Today's meeting of the class. */
export const ConferenceBanner = ({ message, onJoin }: { message: Maybe<string>; onJoin: () => unknown }) => (
  <View style={styles.banner}>
    <View style={styles.row}>
      <View style={styles.icon}>
        <Icon name="video" size={20} color={ACCENT} />
      </View>
      <View style={styles.grow}>
        <Text kind="strong">{strings('videoConference')}</Text>
        <Text kind="note" numberOfLines={3}>
          {message || strings('JoinYourClassVideoConference')}
        </Text>
      </View>
    </View>
    <Button title={strings('joinNow')} variant="second" onPress={onJoin} />
  </View>
);

const styles = StyleSheet.create({
  banner: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: THEME.WHITE },
  row: { flexDirection: 'row', gap: 12 },
  grow: { flex: 1 },
  icon: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    backgroundColor: ACCENT_TINT,
  },
});
