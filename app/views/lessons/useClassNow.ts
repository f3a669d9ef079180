import { useEffect, useState } from 'react';
import { pushToArray, timeLeftSecond } from '@/foundation/commonUtils';
import { dayjs } from '@/foundation/dates';
import { logFailure } from '@/foundation/log';
import { getServerTime } from '@/services/presence';
import type { AttendanceSession, ClassMeetingLink, SelectedClass, StudentCheckIn } from '@/foundation/records';
import { scheduleRef, totalAttendanceRef } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { cloud, type Query } from '@/platform/cloud';
import { collectionIn } from '@/platform/cloud/values';

/** The meeting links of today, by the device's calendar. */
function todaysLinksRef({ term, key }: SelectedClass): Query<ClassMeetingLink> {
  const today = dayjs(schoolTime());
  return {
    ...collectionIn(scheduleRef(term?.key, key), 'link_zoom'),
    where: [
      ['created_at', '>=', today.startOf('day').toDate()],
      ['created_at', '<=', today.endOf('day').toDate()],
    ],
    orderBy: [['created_at', 'desc']],
    limit: 1,
  };
}

/** The latest meeting link of the day on which the page was opened. Parents join no meetings, so they pass no class. */
export function useMeetingToday(schedule: SelectedClass | null): ClassMeetingLink | null {
  const [link, setLink] = useState<ClassMeetingLink | null>(null);
  useEffect(
    () =>
      schedule
        ? cloud.watchQuery(
            todaysLinksRef(schedule),
            ({ documents }) => setLink(documents[0]?.fields ?? null),
            (error) => logFailure('meeting', error),
          )
        : undefined,
    [schedule],
  );
  return link;
}

interface Attendance {
  /** The key of the session. */
  readonly key: string | null;
  readonly timeLeft: number;
  /** Null until they are known. */
  readonly checkIns: readonly StudentCheckIn[] | null;
}

const nobody: Attendance = { key: null, timeLeft: 0, checkIns: null };

/** The students in a session of the class, and the time until its end by the school's clock. */
export function useAttendance(
  { term, key: classKey }: SelectedClass,
  session: AttendanceSession | null,
  uid: string | null,
): Attendance {
  const [known, setKnown] = useState(nobody);
  useEffect(() => {
    if (!session) return;
    let isOpen = true;
    const learn = (news: Partial<Attendance>) =>
      isOpen &&
      setKnown((before) => ({ ...(before.key === session.key ? before : { ...nobody, key: session.key }), ...news }));

    void getServerTime(uid).then(({ timestamp }) =>
      learn({ timeLeft: timeLeftSecond(new Date(timestamp), session.dateTimeExpired) }),
    );
    let checkIns: readonly StudentCheckIn[] = [];
    const release = cloud.watchQuery(
      totalAttendanceRef(term?.key, classKey, session.key),
      (answer) => learn({ checkIns: (checkIns = pushToArray(answer)) }),
      (error) => {
        logFailure('attendance', error);
        learn({ checkIns });
      },
    );
    return () => {
      isOpen = false;
      release();
    };
  }, [term?.key, classKey, session, uid]);
  return session && known.key === session.key ? known : nobody;
}
