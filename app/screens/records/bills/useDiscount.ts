import { useState } from 'react';
import type { PaymentDiscount } from '@/foundation/records';
import { useStores } from '@/stores';
import { useLoad } from '@/ui/useLoad';

/** Reads the discount of a payment plan. It is null until it is known, and if there is none. */
export function useDiscount(plan: string | undefined) {
  const { student } = useStores();
  const [found, setFound] = useState<{ readonly plan: string; readonly discount: PaymentDiscount | null }>();
  const reading = useLoad(`discount of ${plan}`, async () => {
    if (plan) await student.fetchDiscountOption(plan, (discount) => setFound({ plan, discount }));
  });
  return { reading, discount: found && found.plan === plan ? found.discount : null };
}
