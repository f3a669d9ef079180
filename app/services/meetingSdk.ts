import { alert } from '@/platform/alerts';
import { openLink } from '@/platform/links';
import { settings } from '@/settings';
import { strings } from '@/foundation/translator';

/** Runs `ready` if meetings are set up. If not, it tells the person and gives `false`. */
export async function initializeMeeting(ready: () => unknown): Promise<boolean> {
  if (settings.meetings) {
    await ready();
    return true;
  }
  alert(strings('failed'), strings('startMeetingFail'));
  return false;
}

/** Browsers open a new page only right after a press. When the answer took too long, this asks for another one. */
const openOnPress = (address: string): Promise<boolean> =>
  new Promise((resolve) => {
    const open = () => void openLink(address).then(resolve);
    const buttons = [{ text: strings('joinNow'), onPress: open }];
    alert(strings('videoConference'), '', buttons, { cancelable: false });
  });

/** Opens the meeting as its host, which `hostToken` proves. */
export async function startMeetingWithHost(
  userName: string,
  meetingNumber: string | number,
  hostToken: string,
): Promise<boolean> {
  const as = new URLSearchParams({ zak: hostToken, uname: userName });
  const address = `${settings.meetings}/s/${meetingNumber}?${as}`;
  const isStarted = (await openLink(address)) || (await openOnPress(address));
  if (!isStarted) alert(strings('failed'), strings('startMeetingFail'));
  return isStarted;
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
