import { observer } from 'mobx-react-lite';
import { schoolDay } from '@/foundation/dates';
import { toMidDate } from '@/foundation/formatUtils';
import type { Invoice } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { Notice } from '@/ui/Notice';
import type { Reading } from '@/ui/useLoad';
import { amountDue, dollars, tuitionOf } from './amounts';
import { BillCard, Line, periodOf } from './BillCard';
import { useDiscount } from './useDiscount';

interface Props {
  invoice: Invoice;
  /** How far the lines of all bills are read. */
  lines: Reading;
}

/** An unpaid invoice. It shows what is to be paid once the discount of its plan is known, and no amount without one. */
export const UnpaidInvoiceCard = observer(function UnpaidInvoiceCard({ invoice, lines }: Props) {
  const { student } = useStores();
  const { line, amount } = tuitionOf(invoice, student.invoiceDetail);
  const { reading, discount } = useDiscount(line?.fee?.paymentOption?.key);
  const problem = lines.problem ?? reading.problem;
  return (
    <BillCard
      colors={THEME.BLUE_LINE}
      title={invoice.invoice_no || strings('unpaid')}
      isAwaited={!problem && (lines.loading || lines.isPartial || reading.loading)}
      amount={discount ? dollars(amountDue(invoice.price, amount, discount)) : undefined}
    >
      <Line text={invoice.program?.name} />
      <Line text={`${strings('year')}: ${invoice.program?.category?.name ?? 'Unknown'}`} />
      <Line text={periodOf(invoice)} />
      {line && <Line text={`${strings('period')}: ${line.paymentOption?.name ?? ''}`} />}
      {invoice.create_date && <Line text={`${strings('dueDate')}: ${toMidDate(schoolDay(invoice.create_date))}`} />}
      <Notice {...reading} />
    </BillCard>
  );
});
