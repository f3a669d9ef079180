import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { PaymentDiscount } from '@/foundation/records';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { useLoad } from '@/ui/useLoad';
import { amountDue, discountOn, isTuition } from './amounts';
import { InvoiceDetailView } from './InvoiceDetailView';
import { useUnpaidLines } from './useUnpaidLines';

/** The lines of an invoice, and a button to change the payment plan. */
export default observer(function InvoiceDetailScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const { selectedInvoice: invoice, invoiceDetail } = student;
  const [found, setFound] = useState<{ readonly plan?: string; readonly discount: PaymentDiscount | null }>();

  const unpaid = useUnpaidLines(invoice?.studentKey);
  const lines = invoiceDetail.filter(({ program }) => program?.admissionKey === invoice?.program?.admissionKey);
  const tuition = lines.find(isTuition);
  const plan = tuition?.price ? tuition.fee?.paymentOption?.key : undefined;
  const discounts = useLoad(`discount of ${plan}`, async () => {
    if (plan) await student.fetchDiscountOption(plan, (discount) => setFound({ plan, discount }));
  });

  const price = tuition?.price ?? 0;
  const discount = (plan && found?.plan === plan && found.discount) || null;
  return (
    <InvoiceDetailView
      invoice={invoice}
      lines={lines}
      plan={tuition?.paymentOption}
      discount={discount && { ...discount, amount: discountOn(price, discount) }}
      total={discount ? amountDue(invoice?.price, price, discount) : (invoice?.price ?? 0)}
      reading={unpaid.loading || unpaid.problem ? unpaid : discounts}
      onPlan={() =>
        navigation.navigate('PAYMENT_OPTION', {
          selectedPaymentOption: tuition?.paymentOption,
          getGrandTotal: discounts.onRetry,
        })
      }
      goBack={navigation.goBack}
    />
  );
});
