import { toDueDateTime } from '@/foundation/formatUtils';
import type { Invoice } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { BillCard, Line, periodOf } from './BillCard';

/** A paid invoice. */
export const ReceiptCard = ({ invoice }: { invoice: Invoice }) => (
  <BillCard colors={THEME.GREEN_LINE} title={`${strings('Tuition_Fee_Invoice_No')}: ${invoice.invoice_no ?? ''}`}>
    <Line text={`${strings('academicYear')}:\n${invoice.program?.category?.name ?? 'Unknown'}`} />
    <Line text={periodOf(invoice)} />
    <Line text={`${strings('receivedDate')}:\n${toDueDateTime(invoice.received_date)}`} />
    <Line text={`${strings('receivedBy')}: ${invoice.received_by?.name ?? ''}`} />
    {invoice.note && <Line text={`Note:\n${invoice.note}`} />}
  </BillCard>
);
