import { observer } from 'mobx-react-lite';
import { useStores } from '@/stores';
import { useAppNavigation } from '@/ui/navigation';
import { amountDue, discountOn, isTuition, linesOf } from './amounts';
import { InvoiceDetailView } from './InvoiceDetailView';
import { useDiscount } from './useDiscount';
import { useUnpaidLines } from './useUnpaidLines';

/** The lines of an invoice, and a button to change the payment plan. */
export default observer(function InvoiceDetailScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const { selectedInvoice: invoice, invoiceDetail } = student;

  const reading = useUnpaidLines(invoice?.studentKey);
  // The device often knows only the head of the bill, which would then count as paid.
  const unpaid = { ...reading, loading: reading.loading || reading.isPartial };
  const lines = invoice ? linesOf(invoice, invoiceDetail) : [];
  const tuition = lines.find(isTuition);
  const plan = tuition?.price ? tuition.fee?.paymentOption?.key : undefined;
  const { reading: discounts, discount } = useDiscount(plan);
  return (
    <InvoiceDetailView
      invoice={invoice}
      lines={lines}
      plan={tuition?.paymentOption}
      discount={discount && { ...discount, amount: discountOn(tuition?.price, discount) }}
      total={discount ? amountDue(invoice?.price, tuition?.price, discount) : invoice?.price}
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
