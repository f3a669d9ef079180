import { alert } from '@/platform/alerts';
import { openLink } from '@/platform/links';
import { settings } from '@/settings';
import { strings } from '@/foundation/translator';

/** Calls back when meetings can be joined. Otherwise the person has been told, and the answer is `false`. */
export async function initializeMeeting(ready: () => unknown): Promise<boolean> {
  if (settings.meetings) {
    await ready();
    return true;
  }
  alert(strings('failed'), strings('startMeetingFail'));
  return false;
}

/** Joins as a participant, in the app or page of the meeting service. */
export async function startMeeting(
  userName: string,
  meetingNumber: string | number,
  password: string,
  done: (isJoined: boolean) => void,
) {
  const as = new URLSearchParams({ pwd: password, uname: userName });
  const isJoined = await openLink(`${settings.meetings}/j/${meetingNumber}?${as}`);
  if (!isJoined) alert('', strings('meetingIsOver'));
  done(isJoined);
}
