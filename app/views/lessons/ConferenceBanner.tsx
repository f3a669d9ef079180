import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Section } from '../Section';

/** Today's video meeting of the class. */
export const ConferenceBanner = ({ message, onJoin }: { message: Maybe<string>; onJoin: () => unknown }) => (
  <Section>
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
  </Section>
);

const styles = StyleSheet.create({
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
