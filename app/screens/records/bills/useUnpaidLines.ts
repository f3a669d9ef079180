import type { Maybe } from '@/foundation/records';
import { useStores } from '@/stores';
import { useLoad } from '@/ui/useLoad';

/**
 * Follows what a student has still to pay, line by line, in the student store's `invoiceDetail`. Pages beneath read
 * that too, so it goes on when this one closes.
 */
export function useUnpaidLines(studentKey: Maybe<string>) {
  const { student } = useStores();
  return useLoad(`unpaid lines of ${studentKey}`, async () => {
    if (studentKey) await student.fetchInvoice(studentKey, null);
  });
}
