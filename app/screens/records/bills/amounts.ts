import { formatMoney } from '@/foundation/formatUtils';
import type { Invoice, PaymentDiscount } from '@/foundation/records';
import { invoiceTypesObj } from '@/foundation/tables/invoiceTables';
import { storedNumber } from '@/foundation/typedDigits';

type Price = Invoice['price'];

const PERCENT = 1;

export const isPercent = ({ discount_type }: PaymentDiscount) => storedNumber(discount_type?.key) === PERCENT;

export const isTuition = ({ isHeader, invoice_type }: Invoice) =>
  !isHeader && invoice_type?.key === invoiceTypesObj.tuitionFee.key;

// An amount that can't be counted is undefined, and then nothing is shown: a wrong amount would be paid.

/** Without its kind, 5 may be percent or dollars. */
const valueOf = ({ discount, discount_type }: PaymentDiscount) => (discount_type ? storedNumber(discount) : undefined);

export function discountText(discount: PaymentDiscount): string | undefined {
  const value = valueOf(discount);
  return isPercent(discount) && value !== undefined ? `${formatMoney(value)}%` : dollars(value);
}

export function discountOn(tuition: Price, discount: PaymentDiscount): number | undefined {
  const value = valueOf(discount);
  const whole = storedNumber(tuition);
  if (!isPercent(discount)) return value;
  return value === undefined || whole === undefined ? undefined : (whole * value) / 100;
}

/**
 * With a discount of a fixed amount, only the tuition has to be paid: the school does not count the other lines of that
 * invoice.
 */
export function amountDue(price: Price, tuition: Price, discount: PaymentDiscount): number | undefined {
  const whole = storedNumber(isPercent(discount) ? price : tuition);
  const less = discountOn(tuition, discount);
  return whole === undefined || less === undefined ? undefined : whole - less;
}

export function dollars(stored: Price): string | undefined {
  const amount = storedNumber(stored);
  return amount === undefined ? undefined : `$${formatMoney(amount)}`;
}

/** The lines of one bill, from those of all. A line that names no bill belongs to that of its programme. */
export const linesOf = ({ headerRef, key, program }: Invoice, lines: readonly Invoice[]) =>
  lines.filter((line) =>
    line.headerRef ? line.headerRef === (headerRef || key) : line.program?.admissionKey === program?.admissionKey,
  );
