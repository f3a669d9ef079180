import { sortArrayDay } from '../commonUtils';
import type { Maybe } from '../records/common';

const KHMER_DAYS: Readonly<Record<string, string>> = {
  monday: 'ច័ន្ទ',
  tuesday: 'អង្គារ',
  wednesday: 'ពុធ',
  thursday: 'ព្រហស្បតិ៍',
  friday: 'សុក្រ',
  saturday: 'សៅរ៍',
  sunday: 'អាទិត្យ',
};

const DAY_NAMES = new RegExp(Object.keys(KHMER_DAYS).join('|'), 'g');

/** The text with the Khmer names of the weekdays in it. */
export const getKhmerDayByString = (text: string): string =>
  text.toLowerCase().replace(DAY_NAMES, (day) => KHMER_DAYS[day] ?? day);

/** "ច័ន្ទ / ពុធ" */
export const getKhmerDay = (days: readonly string[]): string => getKhmerDayByString(days.join(' / '));

export const getKhmerDayAndStringDay = (day: string, kh: boolean): string =>
  kh ? `ថ្ងៃ${getKhmerDayByString(day)}` : day;

interface Hours {
  readonly fromHours: string;
  readonly toHours: string;
}

/** A class that meets on one or two days of the week. */
interface TwoDaySession extends Hours {
  readonly firstSession: string;
  readonly secondSession?: Maybe<string>;
  readonly secondarySession?: Maybe<Hours>;
}

export function getSectionTime(session: TwoDaySession, kh: boolean): string {
  const { firstSession, secondSession, secondarySession } = session;
  const first = kh
    ? `ថ្ងៃ${getKhmerDayByString(firstSession)} ពីម៉ោង ${session.fromHours} ទៅ ${session.toHours} `
    : `${firstSession} from ${session.fromHours} to ${session.toHours} `;
  if (!secondSession || !secondarySession) return first;
  const { fromHours, toHours } = secondarySession;
  return kh
    ? `${first} និង ថ្ងៃ${secondSession} ${fromHours} ទៅ ${toHours} `
    : `${first} and ${secondSession} ${fromHours} to ${toHours} `;
}

/** The days of a week by name. */
type Days = Readonly<Partial<Record<string, boolean>>>;

const heldOn = (days: Maybe<Days>): string[] => Object.keys(days ?? {}).filter((day) => days?.[day] === true);

/** The names of the days that are set, from Monday to Sunday. */
export const daysObjToArray = (days: Maybe<Days>): string[] => sortArrayDay(heldOn(days));

const ENGLISH_DAYS = ['Tuesday', 'Friday', 'Saturday', 'Sunday', 'Thursday'];

/** "Monday / Friday". Whatever is no other day counts as Wednesday. */
export const getDaysSchedule = (days: Maybe<Days>): string =>
  heldOn(days)
    .map((key) => {
      if (key === 'monday') return 'Monday';
      return ENGLISH_DAYS.find((name) => name.toLowerCase() === key.toLowerCase()) ?? 'Wednesday';
    })
    .join(' / ');
