import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { subjectIn } from '@/foundation/formatUtils';
import { logFailure } from '@/foundation/log';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { lookUp, strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { startNewMeeting } from '@/services/meetingApi';
import { startMeetingWithHost } from '@/services/meetingSdk';
import { useStores } from '@/stores';
import { useLecturerStore } from '@/stores/lecturer';
import { same } from '@/stores/base/actions';
import { MeetingStore } from '@/stores/lecturer/MeetingStore';
import { usePageStore } from '@/stores/pageStores';
import { useAppNavigation } from '@/ui/navigation';
import { useForm } from '@/ui/useForm';
import { ConferenceView } from './ConferenceView';

/** Lets a lecturer invite the class to a video meeting. */
export default observer(function ConferenceScreen() {
  const { auth, student } = useStores();
  const lecturer = useLecturerStore();
  const meeting = usePageStore('meeting', MeetingStore);
  const { goBack } = useAppNavigation();
  const form = useForm({ isShared: false, link: '', message: '' }, `CONFERENCE ${lecturer.selectedClass.key}`);
  const { isShared, link, message } = form.values;
  const [isBusy, setBusy] = useState(false);

  const tell = (text: Parameters<typeof strings>[0]) => alert(lookUp(SCHOOL.alert_school), strings(text));

  function end(isAnnounced: boolean) {
    if (!isAnnounced) tell('failToAssignConferenceLink');
    return isAnnounced;
  }

  async function share() {
    if (!link.trim()) return tell('pleaseFillInAllYourInformation');
    await lecturer.onAssigzoom(message, link, (isAnnounced) => end(isAnnounced) && goBack());
  }

  async function hold() {
    // Remembered, since another class may be open when the meeting has begun.
    const { selectedClass, account: host } = lecturer;
    const isSamePerson = same(() => student.uid);
    const userId = await meeting.checkZoomAccount(student.account);
    const { room, hostToken } = await startNewMeeting(subjectIn(auth.language, selectedClass), userId);
    if (!isSamePerson()) return;
    if (!(await startMeetingWithHost(host.full_name ?? '', room.id, hostToken))) return;
    end(await meeting.createMeeting(host, selectedClass, message, room));
    goBack();
  }

  async function announce() {
    setBusy(true);
    try {
      await (isShared ? share() : hold());
    } catch (error) {
      logFailure('meeting', error);
      alert(strings('failed'), strings('startMeetingFail'));
    } finally {
      setBusy(false);
    }
  }

  return (
    <ConferenceView
      {...form.values}
      busy={isBusy}
      onShared={(shared) => form.change({ isShared: shared })}
      onLink={(typed) => form.change({ link: typed })}
      onMessage={(typed) => form.change({ message: typed })}
      onAnnounce={announce}
      goBack={goBack}
    />
  );
});
