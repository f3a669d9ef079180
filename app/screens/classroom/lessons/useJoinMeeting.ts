import { useState } from 'react';
import type { ClassMeetingLink } from '@/foundation/records';
import { openLink } from '@/platform/links';
import { initializeMeeting, startMeeting } from '@/services/meetingSdk';
import { useStores } from '@/stores';

/** People type addresses as they say them. */
const withScheme = (address: string) =>
  /^[a-z][a-z\d+.-]*:/i.test(address.trim()) ? address : `https://${address.trim()}`;

/** Takes whoever is signed in to a meeting of the class. */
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
