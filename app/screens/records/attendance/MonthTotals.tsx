import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Icon, type MaterialName } from '@/ui/Icon';
import { behindWhite } from '@/ui/accent';
import { Text } from '@/ui/Text';

export const MonthTotals = ({ present, absent }: { present: number; absent: number }) => (
  <View style={styles.tiles}>
    <Tile colour="#8cd162" icon="event-available" value={present} label={strings('totalAttendance')} />
    <Tile colour="#22b0cc" icon="event-busy" value={absent} label={strings('totalAbsent')} />
  </View>
);

interface TileProps {
  colour: string;
  icon: MaterialName;
  value: number;
  label: string;
}

const Tile = ({ colour, icon, value, label }: TileProps) => (
  <View style={[styles.tile, { backgroundColor: behindWhite(colour, 4.5) }]}>
    <Icon name={['MaterialIcons', icon]} size={28} color={THEME.WHITE} />
    <View>
      <Text kind="heading" role="none" color={THEME.WHITE}>
        {value}
      </Text>
      <Text kind="label" color={THEME.WHITE}>
        {label}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 12 },
  tile: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, borderRadius: 16 },
});
