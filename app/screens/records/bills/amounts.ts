import type { Invoice, Maybe, PaymentDiscount } from '@/foundation/records';
import { formatMoney } from '@/foundation/formatUtils';
import { invoiceTypesObj } from '@/foundation/tables/invoiceTables';

const PERCENT = 1;

export const isPercent = (discount: PaymentDiscount) => discount.discount_type?.key === PERCENT;

export const isTuition = ({ isHeader, invoice_type }: Invoice) =>
  !isHeader && invoice_type?.key === invoiceTypesObj.tuitionFee.key;

export const discountOn = (tuition: number, discount: PaymentDiscount) =>
  isPercent(discount) ? (tuition * (discount.discount ?? 0)) / 100 : (discount.discount ?? 0);

/**
 * With a discount of a fixed amount, only the tuition has to be paid: the school does not count the other lines of that
 * invoice.
 */
export const amountDue = (price: Maybe<number>, tuition: number, discount: PaymentDiscount) =>
  (isPercent(discount) ? (price ?? 0) : tuition) - discountOn(tuition, discount);

/** A text is shown as it is. */
export const dollars = (amount: Maybe<number | string>) =>
  `$${typeof amount === 'string' ? amount : formatMoney(amount ?? 0)}`;

/** The tuition of one bill, from the unpaid lines of all bills. */
export function tuitionOf({ headerRef, key, program }: Invoice, lines: readonly Invoice[]) {
  const tuitions = lines.filter(isTuition);
  const own = tuitions.find((line) => line.headerRef === (headerRef || key));
  const ofProgram = own ?? tuitions.find((line) => line.program?.admissionKey === program?.admissionKey);
  return { line: own ?? tuitions[0], amount: ofProgram?.amount ?? 0 };
}
