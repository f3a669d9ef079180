import { useState } from 'react';
import type { ClassMeetingLink } from '@/foundation/records';
import { initializeMeeting, startMeeting } from '@/services/meetingSdk';
import { openTypedLink } from '@/services/typedLink';
import { useStores } from '@/stores';

/** Opens a meeting of the class for the person who is signed in. */
export function useJoinMeeting() {
  const { student } = useStores();
  const [isJoining, setJoining] = useState(false);

  async function join({ name, meetingId, password }: ClassMeetingLink) {
    const userName = student.account.full_name ?? '';
    setJoining(true);
    try {
      if (meetingId && password) {
        await initializeMeeting(() => startMeeting(userName, meetingId, password, () => {}));
      } else if (name) await openTypedLink(name);
    } finally {
      setJoining(false);
    }
  }

  return { isJoining, join };
}
