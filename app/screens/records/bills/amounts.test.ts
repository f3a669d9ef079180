import type { Invoice, PaymentDiscount } from '@/foundation/records';
import { invoiceTypesObj } from '@/foundation/tables/invoiceTables';
import { feesOfPlan } from '@/stores/records/planFees';
import { amountDue, dollars, tuitionOf } from './amounts';

const PERCENT = 1;
const AMOUNT = 2;

test.each([
  [150, 100, PERCENT, 10, '$140.00'],
  // Only the tuition minus the discount, without the other lines.
  [150, 100, AMOUNT, 10, '$90.00'],
  [10, 10, AMOUNT, 15, '$-5.00'],
  [1234.5, 1234.5, AMOUNT, 0, '$1,234.50'],
])('of %s with a tuition of %s, and kind %s of discount %s: %s', (price, tuition, kind, value, due) => {
  const discount: PaymentDiscount = { key: 'd', discount: value, discount_type: { key: kind, text: '' } };
  expect(dollars(amountDue(price, tuition, discount))).toBe(due);
});

test('a bill goes by its own tuition, and without one by that of its programme', () => {
  const line = (headerRef: string, admissionKey: string, amount: number) =>
    ({
      key: headerRef,
      headerRef,
      isHeader: false,
      amount,
      invoice_type: invoiceTypesObj.tuitionFee,
      program: { key: '', admissionKey },
    }) as Partial<Invoice> as Invoice;
  const lines = [line('first', 'grade_8', 290), line('second', 'english', 190)];
  const found = [line('second', 'english', 0), line('third', 'english', 0), line('fourth', 'art', 0)].map((bill) =>
    tuitionOf(bill, lines),
  );
  expect(found.map(({ line: used, amount }) => [used?.key, amount])).toEqual([
    ['second', 190],
    ['first', 190],
    ['first', 0],
  ]);
});

test('some levels ask for the administration fee of a whole year, once', () => {
  const [tuition, admin] = [{ key: 'tuition' }, { key: 'admin' }];
  const [monthly, yearly] = [{ key: 'monthly' }, { key: 'yearly' }];
  const fees = [monthly, yearly].flatMap((paymentOption) =>
    [tuition, admin].map((fee) => ({ key: `${paymentOption.key} ${fee.key}`, fee, paymentOption })),
  );
  const options = { tuition_fee: tuition, admin_fee: admin, payment_option_full_year: yearly };
  const keys = (isWhole: boolean, period?: number | string | null) =>
    feesOfPlan(monthly, { options, fees, level: { key: 'l', pay_full_admin_fee: isWhole } }, period).map(
      ({ key }) => key,
    );
  expect(keys(false, 0)).toEqual(['monthly tuition', 'monthly admin']);
  expect([0, '', null].map((period) => keys(true, period))).toEqual(Array(3).fill(['monthly tuition', 'yearly admin']));
  expect([1, undefined].map((period) => keys(true, period))).toEqual(Array(2).fill(['monthly tuition']));
});
