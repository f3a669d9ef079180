import type { StudentProfile } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { runningExam } from '@/foundation/runningExam';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { openTypedLink } from '@/services/typedLink';
import type { Stores } from '../registry';
import { offer } from './offer';

/** Students in the middle of an exam are not offered an interview. */
const isInExam = (student: Partial<StudentProfile>) =>
  !!student.placementTest?.startDate || !!runningExam(student, schoolTime());

/**
 * Offers the interview of a placement test as long as the student is invited to one. The result has to be called
 * whenever their profile has changed.
 */
export function interviewOffer(stores: Stores, navigation: Navigation): () => void {
  let isAsking = false;
  const answered = (act?: () => void) => () => {
    isAsking = false;
    act?.();
  };

  function ask() {
    const account: Partial<StudentProfile> = stores.student.account;
    const { interviewLink: link } = account;
    if (!link || isAsking || isInExam(account)) return;
    isAsking = true;
    const buttons = [
      { text: strings('cancel'), style: 'cancel' as const, onPress: answered() },
      { text: strings('startNow'), style: 'cancel' as const, onPress: answered(() => void openTypedLink(link)) },
    ];
    navigation.navigate('CLASSROOM_TAB');
    alert(strings('interviewPlacementTest'), link, buttons, { cancelable: false });
  }
  return () => offer(stores, navigation, 'interview', ask);
}
