import { filled } from '@/foundation/commonUtils';
import { daysObjToArray, schoolDayName } from '@/foundation/formatUtils';
import type { ClassSchedule, Maybe, Room, Weekday } from '@/foundation/records';
import type { ScheduleHour } from '@/views/ScheduleCard';

/** The hours of a class: all, or only those of today's weekday. */
export const hoursOf = ({ sessionItems }: ClassSchedule, onlyToday: boolean): readonly ScheduleHour[] =>
  filled(sessionItems)
    .filter(({ days }) => !onlyToday || days?.[schoolDayName() as Weekday])
    .map(({ days, fromHours, toHours }) => ({ date: daysObjToArray(days), time: { start: fromHours, end: toHours } }));

/** "A12, First floor at North Campus" */
export const placeOf = ({ name, floor, campus }: Room, before: string): string =>
  [[name, floor?.text].filter(Boolean).join(', '), campus?.name].filter(Boolean).join(before);

export const roomOf = (room: Maybe<Room>): string => (room ? placeOf(room, ' at ') : 'unknown');
