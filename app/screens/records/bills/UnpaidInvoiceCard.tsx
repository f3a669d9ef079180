import { observer } from 'mobx-react-lite';
import { schoolDay } from '@/foundation/dates';
import { textIn, toMidDate } from '@/foundation/formatUtils';
import type { Invoice } from '@/foundation/records';
import { paymentStatus } from '@/foundation/tables/commonTables';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Notice } from '@/ui/Notice';
import type { Reading } from '@/ui/useLoad';
import { amountDue, dollars, isTuition, linesOf } from './amounts';
import { BillCard, Line, periodOf } from './BillCard';
import { useDiscount } from './useDiscount';

interface Props {
  invoice: Invoice;
  /** How far the lines of all bills are read. */
  lines: Reading;
}

const UNPAID = paymentStatus.unpaid.key;

const STATUS_TEXTS: Readonly<Record<number, TextKey>> = {
  [UNPAID]: 'unpaid',
  [paymentStatus.prepaid.key]: 'prepaid',
  [paymentStatus.void.key]: 'void',
};

/**
 * An invoice that is not paid. If it is still to be paid, it shows how much: the discount of its plan has to be known
 * for that, and without a tuition it is the price.
 */
export const UnpaidInvoiceCard = observer(function UnpaidInvoiceCard({ invoice, lines }: Props) {
  const { student, auth } = useStores();
  const tuition = linesOf(invoice, student.invoiceDetail).find(isTuition);
  const { reading, discount } = useDiscount(tuition?.fee?.paymentOption?.key);
  const status = invoice.isVoid ? paymentStatus.void : invoice.isPaid;
  const statusText = status && STATUS_TEXTS[status.key];
  const isUnpaid = status?.key === UNPAID;
  const problem = lines.problem ?? reading.problem;
  const isAwaited = !problem && (lines.loading || lines.isPartial || reading.loading);
  function due() {
    if (tuition) return discount && amountDue(invoice.price, tuition.amount, discount);
    // As long as a line may be missing, it may be the tuition.
    return lines.problem || isAwaited ? undefined : invoice.price;
  }
  return (
    <BillCard
      colors={THEME.BLUE_LINE}
      title={
        invoice.invoice_no || (statusText ? strings(statusText) : textIn(auth.language, status)) || strings('payment')
      }
      isAwaited={isUnpaid && isAwaited}
      amount={isUnpaid ? dollars(due()) : undefined}
    >
      <Line text={invoice.program?.name} />
      <Line text={`${strings('year')}: ${invoice.program?.category?.name ?? 'Unknown'}`} />
      <Line text={periodOf(invoice)} />
      {tuition && <Line text={`${strings('period')}: ${tuition.paymentOption?.name ?? ''}`} />}
      {invoice.create_date && <Line text={`${strings('dueDate')}: ${toMidDate(schoolDay(invoice.create_date))}`} />}
      <Notice {...reading} />
    </BillCard>
  );
});
