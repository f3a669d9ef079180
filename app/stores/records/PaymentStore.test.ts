import { PaymentStore } from './PaymentStore';
import { put, until } from '../testKit';

test("one child's bills never show for the next", async () => {
  const bill = (page_key: number) => ({ key: `${page_key}`, isHeader: true, page_key });
  await put({
    'students/first/invoices/1': bill(1),
    'students/second/invoices/2': bill(2),
    'students/second/invoices/3': bill(3),
    'students/second/invoices/line': { key: 'line', isHeader: false },
  });
  const payment = new PaymentStore();
  await payment.fetchReceipt('first');
  await payment.fetchReceipt('second');
  await put({ 'students/first/invoices/4': bill(4) });
  await put({ 'students/second/invoices/5': bill(5) });
  await until(() => payment.receipts.length === 3);
  expect(payment.receipts.map(({ key }) => key)).toEqual(['5', '3', '2']);
  expect(payment.loadingFetchReceipt).toBe(false);
});
