import type { ActiveExam, ClassworkAssignment } from '@/foundation/records';
import { strings, type TextKey } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { Stores } from '@/stores';
import { openIfBegun, type Start } from '@/stores/answering/begin';
import { rootNavigation } from '@/ui/navigation';

/** Asks before an exam is started. The promise ends when the exam has started or the student has declined. */
export const askToStart = (title: TextKey, start: () => Promise<unknown>): Promise<void> =>
  new Promise((resolve) =>
    alert(strings(title), strings('PleaseCheckYourInternetConnectionAndPhoneBatteryBeforeStarting'), [
      { text: strings('no'), style: 'cancel', onPress: resolve },
      { text: strings('start'), onPress: () => void start().finally(resolve) },
    ]),
  );

/** Opens the running exam, or tells why it could not be started. */
export async function openStarted(
  stores: Stores,
  start: Start,
  own: ClassworkAssignment | Pick<ActiveExam, 'examKey' | 'urlExam'>,
) {
  if (start.state === 'offline') return alert(strings('noConnection'), strings('checkConnection'));
  if (start.state === 'unclear') return openIfBegun(stores, start.former, rootNavigation);
  if (start.state === 'refused') return alert(strings('wentWrong'));
  if (start.state === 'done' || start.state === 'left') return undefined;
  const running = start.state === 'running' ? start.exam : own;
  const { exam, student } = stores;
  const isOpen = await exam.fetchDataExamType(student.uid ?? '', running, rootNavigation);
  if (!isOpen) alert(strings('noConnection'), strings('examOpensLater'));
}
