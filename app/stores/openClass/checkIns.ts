import { filled, pageKey, schoolDayKey, toNumber } from '@/foundation/commonUtils';
import { daysObjToArray } from '@/foundation/formatUtils';
import type {
  AttendanceSession,
  ClassSession,
  Maybe,
  Position,
  SelectedClass,
  StoredNumber,
  StudentCheckIn,
} from '@/foundation/records';
import { scheduleRef, termRef, totalAttendanceRef } from '@/foundation/refs/cloudRefs';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { Query } from '@/platform/cloud';
import { collectionIn, documentIn, documentRef, geoPoint } from '@/platform/cloud/values';
import type { DevicePosition } from '@/platform/location';
import { getDistanceFromLatLonInKm, getLocation, isRough } from '@/services/locationHelpers';

// Check-in sessions of a class and the marks of its students, for students and lecturers.

const RADIUS_M = 1000;

export const positionOf = ({ coords: { latitude: lat, longitude: long } }: DevicePosition): Position => ({
  lat,
  long,
  geoPoint: geoPoint(lat, long),
});

/** If the device is not near enough to the place, the person is told. */
function isAt(place: Pick<Position, 'lat' | 'long'>, radius: Maybe<StoredNumber>, position: DevicePosition): boolean {
  const { coords, mocked } = position;
  if (mocked) {
    alert('ទីតាំងក្លែងក្លាយ');
    return false;
  }
  const km = getDistanceFromLatLonInKm(place.lat, place.long, coords.latitude, coords.longitude);
  if (km * 1000 <= (toNumber(radius) || RADIUS_M)) return true;
  alert(isRough(position) ? strings('positionUnknown') : 'ទីតាំងរបស់អ្នកនៅឆ្ងាយពីកន្លែងចុះវត្តមាន');
  return false;
}

/** The device's position, if it is near enough to the place. If it is not, or is unknown, the person is told. */
export async function positionAt(
  place: Pick<Position, 'lat' | 'long'>,
  radius: Maybe<StoredNumber>,
  isCurrent: () => boolean,
): Promise<Position | null> {
  try {
    const position = await getLocation();
    // Finding the position takes a while, and by now another person may be signed in.
    return isCurrent() && isAt(place, radius, position) ? positionOf(position) : null;
  } catch (error) {
    // Whoever refused to share the position has already been told.
    if (error instanceof Error && isCurrent()) alert(strings('positionUnknown'));
    return null;
  }
}

export const sessionsRef = ({ term, key }: SelectedClass): Query<AttendanceSession> =>
  collectionIn(scheduleRef(term?.key, key), 'attendance');

/** The latest session of the class that has not ended by then. */
export const openSessionRef = (schedule: SelectedClass, now: Date): Query<AttendanceSession> => ({
  ...sessionsRef(schedule),
  where: [['dateTimeExpired', '>=', now]],
  orderBy: [['dateTimeExpired', 'desc']],
  limit: 1,
});

type Marked = Pick<StudentCheckIn, 'key' | 'termKey' | 'studentKey' | 'attendanceData'>;

/** The place of a student's mark below the session. */
export const markOfSession = ({ termKey, studentKey, attendanceData }: Marked, classKey: Maybe<string>) =>
  documentIn(totalAttendanceRef(termKey, classKey, attendanceData.key), studentKey);

/** A mark is stored three times: below the term, the student and the session. */
export const placesOfMark = (mark: Marked, classKey: Maybe<string>) => [
  documentIn(collectionIn(documentIn(termRef(), mark.termKey), 'student_attendance'), mark.key),
  documentRef('students', mark.studentKey, 'schedules', classKey, 'attendance', mark.key),
  markOfSession(mark, classKey),
];

/** The fields that tell who set a mark, and when. */
export const markedBy = (now: Date, by: Pick<StudentCheckIn, 'created_by' | 'created_byRef'>) => ({
  page_key: pageKey(now),
  date_key: pageKey(now),
  created_date: now,
  created_by: by.created_by,
  created_byRef: by.created_byRef,
});

interface Person {
  readonly key?: Maybe<string>;
  readonly full_name?: Maybe<string>;
  readonly fileUrl?: Maybe<string>;
  readonly trx_id?: Maybe<string>;
}

/** The first mark of a student in a session. */
export const newMark = (
  student: Person,
  session: AttendanceSession,
  termKey: Maybe<string>,
  now: Date,
  by: Pick<StudentCheckIn, 'created_by' | 'created_byRef'>,
  checkInStatus: StudentCheckIn['checkInStatus'],
): StudentCheckIn => ({
  // With this key, two devices that mark a student at the same moment leave only one mark.
  key: `${session.key}_${student.key}`,
  ...markedBy(now, by),
  full_name: student.full_name ?? null,
  fileUrl: student.fileUrl ?? null,
  trx_id: student.trx_id,
  checkInDate: now,
  checkInDateKey: schoolDayKey(now),
  attendanceData: session,
  checkInStatus,
  termKey: termKey ?? '',
  studentKey: student.key ?? '',
  sessionKey: session.sessionKey,
  scheduleKey: session.scheduleKey,
});

/** The hours of a class on this day of the week. */
export const hoursOn = ({ sessionItems }: SelectedClass, day: string): readonly ClassSession[] =>
  filled(sessionItems).filter(({ days }) =>
    daysObjToArray(days).some((name) => name.toLowerCase() === day.toLowerCase()),
  );
