import type { Maybe } from '@/foundation/records';
import { useStores } from '@/stores';
import { useLoad } from '@/ui/useLoad';

/**
 * Watches all unpaid lines of a student, in the student store's `invoiceDetail`. It goes on when this page closes,
 * since pages below read them too.
 */
export function useUnpaidLines(studentKey: Maybe<string>) {
  const { student } = useStores();
  return useLoad(`unpaid lines of ${studentKey}`, () => {
    const lines = student.fetchInvoice(studentKey, null);
    return Object.assign(
      lines.then(() => {}),
      { whole: lines.whole },
    );
  });
}
