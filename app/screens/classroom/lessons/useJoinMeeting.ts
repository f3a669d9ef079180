import { useState } from 'react';
import type { ClassMeetingLink } from '@/foundation/records';
import { openLink } from '@/platform/links';
import { initializeMeeting, startMeeting } from '@/services/meetingSdk';
import { useStores } from '@/stores';

/** Some people type addresses without `https://`. */
const withScheme = (address: string) =>
  /^[a-z][a-z\d+.-]*:/i.test(address.trim()) ? address : `https://${address.trim()}`;

/** Opens a meeting of the class for the person who is signed in. */
export function useJoinMeeting() {
  const { student } = useStores();
  const [isJoining, setJoining] = useState(false);

  async function join({ name, meetingId, password }: ClassMeetingLink) {
    const userName = student.account.full_name ?? '';
    setJoining(true);
    if (meetingId && password) {
      await initializeMeeting(() => startMeeting(userName, meetingId, password, () => {}));
    } else if (name) await openLink(withScheme(name));
    setJoining(false);
  }

  return { isJoining, join };
}
