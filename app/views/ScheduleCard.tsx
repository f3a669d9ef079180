import { memo, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { memoIsEquivalent } from '@/foundation/appHelpers';
import { groupByData, sortSchedule } from '@/foundation/commonUtils';
import { callNumber, getKhmerDay, nameIn, phoneText, schoolDayName } from '@/foundation/formatUtils';
import type { ClassSchedule, EmployeeProfile, Maybe } from '@/foundation/records';
import { employeesRef } from '@/foundation/refs/cloudRefs';
import { SURFACES, THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { ACCENT, ACCENT_TINT } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { PressArea } from '@/ui/PressArea';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { PersonPhoto } from './PersonPhoto';
import { ScheduleCardPlaceholder } from './placeholders';
import { useDocument, usePresence } from './useDocument';

/** An hour of class on the given weekdays. */
export interface ScheduleHour {
  readonly date: readonly string[];
  readonly time: Readonly<{ start?: string; end?: string }>;
}

interface Props {
  schedules: Maybe<ClassSchedule>;
  scheduleId?: string;
  courseTitle: string;
  arrayDateTime: readonly ScheduleHour[];
  roomFloorBuilding1: string;
  roomFloorBuilding2?: string;
  isHideRoomName?: boolean;
  language: Language;
  onSelected: () => unknown;
}

/** Undefined until the school has answered. An open card does not change its teacher. */
function useTeacher(key: Maybe<string>) {
  const teacher = useDocument<EmployeeProfile>(documentIn(employeesRef(), key));
  const [shown, show] = useState(teacher);
  const isOther = !shown || shown.key !== teacher?.key;
  if (teacher !== undefined && teacher !== shown && isOther) show(teacher);
  return shown;
}

const dots: Readonly<Record<string, string | undefined>> = {
  online: THEME.COLOR_CORRECT,
  away: THEME.COLOR_INCORRECT,
  offline: undefined,
};

/** A class in the timetable. */
export const ScheduleCard = memo(function ScheduleCard({ schedules: schedule, onSelected, ...shown }: Props) {
  const { courseTitle, arrayDateTime, roomFloorBuilding1, roomFloorBuilding2, isHideRoomName, language } = shown;
  const teacher = useTeacher(schedule?.instructor?.key);
  const status = usePresence(schedule?.instructor?.key);
  const groupId = useId();
  if (!schedule || teacher === undefined) return <ScheduleCardPlaceholder />;

  const room = `${strings('room')}: ${roomFloorBuilding1}${roomFloorBuilding2 ? `  ${roomFloorBuilding2}` : ''}`;
  return (
    <View style={styles.card}>
      <PressArea onPress={onSelected} style={({ hovered }) => [styles.upper, hovered && styles.hovered]}>
        <View style={styles.teacher}>
          <PersonPhoto
            fileUrl={teacher?.fileUrl}
            size={48}
            dot={status !== null && status in dots ? dots[status] : THEME.TEXT}
          />
          <View style={styles.grow}>
            <Text kind="strong" numberOfLines={2}>
              {nameIn(language, teacher) || 'Unknown'}
            </Text>
            <Phone number={teacher?.mobile_phone} />
          </View>
          <Icon name="chevron-right" color={THEME.BG_PRIMARY} />
        </View>
        {/* A lecturer teaches the same subject in several classes. */}
        <Touchable aria-describedby={isHideRoomName ? undefined : groupId} onPress={onSelected}>
          <Text kind="heading">{courseTitle}</Text>
        </Touchable>
        {!isHideRoomName && (
          <Text id={groupId} kind="note">{`${strings('class')}: ${schedule.batch?.name ?? ''}, ${room}`}</Text>
        )}
      </PressArea>
      <Hours hours={arrayDateTime} />
    </View>
  );
}, memoIsEquivalent);

const Phone = ({ number }: { number: Maybe<string> }) =>
  number ? (
    <Touchable hitSlop={12} onPress={() => callNumber(number)} style={styles.phone}>
      <Text kind="note">{phoneText(number)}</Text>
    </Touchable>
  ) : (
    <Text kind="note">Unknown</Text>
  );

/** Weekdays are always in Khmer. Today's are highlighted. */
const Hours = ({ hours }: { hours: readonly ScheduleHour[] }) => (
  <View style={styles.hours}>
    {sortSchedule(groupByData(hours, 'date'), 'date', 'time.start').map(({ date, data }) => {
      const isToday = date.includes(schoolDayName());
      const color = isToday ? ACCENT : THEME.TEXT;
      return (
        <View key={date.join()} style={styles.days}>
          <Text kind={isToday ? 'label' : 'note'} color={color}>
            {getKhmerDay(date)}
          </Text>
          <View style={styles.times}>
            {data.map(({ time }, index) => (
              <View key={index} style={[styles.time, isToday && styles.today]}>
                <Text kind={isToday ? 'label' : 'note'} color={color}>
                  {`${time.start ?? ''} - ${time.end ?? ''}`.toUpperCase()}
                </Text>
              </View>
            ))}
          </View>
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  card: {
    ...SURFACES.card,
    overflow: 'hidden',
  },
  upper: { gap: 8, padding: 14 },
  hovered: { backgroundColor: '#fafbff' },
  teacher: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
  phone: { alignSelf: 'flex-start' },
  hours: { gap: 12, marginHorizontal: 14, paddingVertical: 14, borderTopWidth: 1, borderColor: THEME.BORDER_COLOR },
  days: { gap: 6 },
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  time: {
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderLeftWidth: 3,
    borderColor: THEME.BORDER_COLOR,
    borderRadius: 4,
    backgroundColor: THEME.BACKGROUND_INPUT,
  },
  today: { borderColor: ACCENT, backgroundColor: ACCENT_TINT },
});
