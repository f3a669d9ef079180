import type { Invoice, PaymentDiscount } from '@/foundation/records';
import { feesOfPlan } from '@/stores/records/planFees';
import { amountDue, dollars, linesOf } from './amounts';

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

test.each([
  ['as a text with a decimal comma', '150', '100,5', { discount: '10 ', discount_type: { key: PERCENT } }, '$139.95'],
  ['as a text that may mean two amounts', '1,300.00', 250, { discount: 5, discount_type: { key: PERCENT } }, undefined],
  ['not at all', null, 250, { discount: 5, discount_type: { key: PERCENT } }, undefined],
  ['without the amount of the discount', 150, 100, { discount_type: { key: AMOUNT } }, undefined],
  ['without the kind of the discount', 150, 100, { discount: 5 }, undefined],
])('a price that is stored %s', (_, price, tuition, discount, due) => {
  expect(dollars(amountDue(price, tuition, { key: 'd', ...discount }))).toBe(due);
});

test('a bill has the lines that name it, and those of its programme that name none', () => {
  const line = (key: string, headerRef: string | undefined, admissionKey: string): Invoice => ({
    key,
    headerRef,
    isHeader: false,
    program: { key: '', admissionKey },
  });
  const lines = [line('a', 'first', 'grade_8'), line('b', undefined, 'grade_8'), line('c', 'second', 'english')];
  const bills = [
    line('first', undefined, 'grade_8'),
    line('second', 'second', 'art'),
    line('books', 'books', 'english'),
  ];
  expect(bills.map((bill) => linesOf(bill, lines).map(({ key }) => key))).toEqual([['a', 'b'], ['c'], []]);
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
