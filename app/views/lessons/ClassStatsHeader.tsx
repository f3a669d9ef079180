import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { memoIsEquivalent } from '@/foundation/appHelpers';
import { callNumber, nFormatter, phoneText } from '@/foundation/formatUtils';
import type { Maybe } from '@/foundation/records';
import type { LoginType } from '@/foundation/routes';
import { THEME } from '@/foundation/theme';
import { type Language, strings, type TextKey } from '@/foundation/translator';
import { Icon, type IconName } from '@/ui/Icon';
import { Strip } from '@/ui/Strip';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { PersonPhoto } from '../PersonPhoto';

interface Props {
  fullName: string;
  phone: Maybe<string>;
  photoUrl: Maybe<string>;
  lesson?: number;
  classwork?: number;
  session?: number;
  view?: number;
  conference?: number;
  loginType: LoginType | null;
  language: Language;
  onLesson?: () => unknown;
  onClasswork: () => unknown;
  onAttendance?: () => unknown;
}

interface Tile {
  icon: IconName;
  label: TextKey;
  count: number | undefined;
  onPress?: () => unknown;
  disabled?: boolean;
}

const tilesOf = (props: Props): readonly Tile[] => [
  { icon: ['Ionicons', 'school'], label: 'lessons', count: props.lesson, onPress: props.onLesson },
  { icon: 'edit', label: 'classwork', count: props.classwork, onPress: props.onClasswork },
  {
    icon: ['Ionicons', 'stopwatch'],
    label: 'checkIn',
    count: props.session,
    onPress: props.onAttendance,
    disabled: props.loginType === 'INSTRUCTOR',
  },
  { icon: 'eye', label: 'view', count: props.view },
  { icon: 'video', label: 'conference', count: props.conference },
];

const Teacher = ({ fullName, phone, photoUrl }: Props) => (
  <View style={styles.teacher}>
    <PersonPhoto fileUrl={photoUrl} size={60} />
    <View style={styles.grow}>
      <Text kind="heading" role="none" numberOfLines={1} color={THEME.WHITE}>
        {fullName || 'Unknown'}
      </Text>
      <Touchable disabled={!phone} hitSlop={10} onPress={() => phone && callNumber(phone)} style={styles.phone}>
        <Icon name="phone" size={14} color={THEME.WHITE} />
        <Text color={THEME.WHITE}>{phoneText(phone) || 'Unknown'}</Text>
      </Touchable>
    </View>
  </View>
);

function StatsTile({ icon, label, count, onPress, disabled, isWide }: Tile & { isWide: boolean }) {
  const content = (
    <>
      <Icon name={icon} size={isWide ? 28 : 22} color={THEME.WHITE} />
      <Text kind="heading" role="none" color={THEME.WHITE}>
        {String(nFormatter(count))}
      </Text>
      <Text caption kind="label" numberOfLines={1} color={THEME.WHITE}>
        {strings(label)}
      </Text>
    </>
  );
  const look = [styles.tile, isWide ? styles.grow : styles.square];
  if (!onPress || disabled) return <View style={look}>{content}</View>;
  return (
    <Touchable onPress={onPress} style={({ hovered }) => [look, hovered && styles.hovered]}>
      {content}
    </Touchable>
  );
}

/** The teacher of a class, and its numbers of lessons and works. */
export const ClassStatsHeader = memo(function ClassStatsHeader(props: Props) {
  return (
    <View style={styles.header}>
      <Teacher {...props} />
      <Strip gap={10}>
        {tilesOf(props).map((tile) => (
          <StatsTile key={tile.label} {...tile} isWide={false} />
        ))}
      </Strip>
    </View>
  );
}, memoIsEquivalent);

export const ClassStatsHeaderTablet = memo(function ClassStatsHeaderTablet(props: Props) {
  return (
    <View style={styles.header}>
      <Teacher {...props} />
      <View style={styles.tiles}>
        {tilesOf(props).map((tile) => (
          <StatsTile key={tile.label} {...tile} isWide />
        ))}
      </View>
    </View>
  );
}, memoIsEquivalent);

const styles = StyleSheet.create({
  header: { gap: 18, paddingBottom: 20 },
  teacher: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  grow: { flex: 1 },
  phone: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6 },
  tiles: { flexDirection: 'row', gap: 10 },
  tile: {
    gap: 2,
    minHeight: 100,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 16,
    backgroundColor: 'rgba(0,0,0,.13)',
  },
  square: { width: 100 },
  hovered: { backgroundColor: 'rgba(0,0,0,.22)' },
});
