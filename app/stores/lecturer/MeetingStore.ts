import { makeAutoObservable } from 'mobx';
import { pageKey, schoolDayKey } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Account, Maybe, SelectedClass } from '@/foundation/records';
import { createId, employeesRef, scheduleRef, teacherProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolTime } from '@/foundation/schoolTime';
import { cloud } from '@/platform/cloud';
import { collectionIn, documentIn, SERVER_TIME } from '@/platform/cloud/values';
import { signJWT, zoomCreateUser } from '@/services/meetingApi';
import { loading, same } from '../base/actions';
import type { Stores } from '../registry';

interface Meeting {
  readonly id: string | number;
  readonly password: string;
}

/** The video meetings that a lecturer holds on the school's meeting service. */
export class MeetingStore {
  // No page reads this
  process = false;

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false }, { autoBind: true, deep: false });
  }

  /** The lecturer's user id at the meeting service. It is made at the first meeting and kept in the profile. */
  async checkZoomAccount({ key = '', full_name, zoom_id }: Account): Promise<string> {
    if (zoom_id) return zoom_id;
    const { student } = this.stores;
    const isSamePerson = same(() => student.uid);
    const { id } = await zoomCreateUser(key, full_name ?? '', 'guest', await signJWT());
    await cloud.send({ update: documentIn(employeesRef(), key), fields: { zoom_id: id } });
    // Otherwise the next meeting would make another one.
    if (isSamePerson()) student.account = { ...student.account, zoom_id: id };
    return id;
  }

  /** Tells the class that a meeting has begun, and returns whether that worked. */
  createMeeting(host: Account, schedule: SelectedClass, message: string, meeting: Meeting): Promise<boolean> {
    const key = createId();
    const now = schoolTime();
    const termKey: Maybe<string> = schedule.term?.key;
    const ofClass = scheduleRef(termKey, schedule.key);
    const fields = {
      created_at: SERVER_TIME,
      created_by: host.key,
      created_byRef: documentIn(teacherProfileRef(), host.key),
      date_key: schoolDayKey(now),
      key,
      message,
      name: null,
      page_key: pageKey(now),
      scheduleKey: schedule.key,
      scheduleRef: ofClass,
      termKey,
      meetingId: meeting.id,
      password: meeting.password,
    };
    const logs = collectionIn(documentIn(employeesRef(), host.key), 'zoom_logs');
    const places = [logs, collectionIn(ofClass, 'link_zoom')];
    return loading(this, 'process', () =>
      cloud.send(...places.map((place) => ({ set: documentIn(place, key), fields }))).then(
        () => true,
        (error) => {
          logFailure('meeting', error);
          return false;
        },
      ),
    );
  }
}
