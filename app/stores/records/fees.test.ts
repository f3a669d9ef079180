import type { Invoice, TrainingSchoolFee } from '@/foundation/records';
import { paymentStatus } from '@/foundation/tables/commonTables';
import { cloud } from '@/platform/cloud/memory';
import { list, openApp, put, until } from '../testKit';

const tuition = { key: 'tuition', name: 'Tuition Fee' };
const monthly = { key: 'monthly', name: 'Monthly', period: 1 };
const fees: readonly TrainingSchoolFee[] = [
  { key: 'f1', amount: 100, fee: tuition, paymentOption: monthly },
  { key: 'f2', amount: 20, fee: { key: 'books', name: 'Books' }, paymentOption: monthly },
];
const admission = {
  key: 'a1',
  program_academic: { key: 'grade_8', admissionKey: 'a1', program: { key: 'p', programOption: { key: 1 } } },
  trainingGrade: { key: 'grade_8', name: 'Grade 8', grade: { key: 'grade_8', name: 'Grade 8' } },
  trainingProgram: { key: 'general', name: 'General Education' },
  campus: { key: 'jasmine' },
};
const unpaid = { isEnrollVerify: true, isPaid: paymentStatus.unpaid, page_key: 1 };

const tuitionBill = { ...unpaid, invoice_type: { key: 2, text: 'Tuition Fee' }, program: admission.program_academic };

beforeAll(() => put({ 'testing_options/general': { tuition_fee: tuition } }));

const openFees = (key: string) => {
  const student = openApp({ key, full_name: 'Sovann Rithy' });
  student.config = { year: { key: 'year_12' }, term: { key: 'term_2' } };
  return student;
};

test('another plan puts one new invoice in the place of the old one, also after a double tap', async () => {
  const student = openFees('payer');
  const old: Invoice = { ...tuitionBill, key: 'old', headerRef: 'old', isHeader: true, amount: 5 };
  const english = {
    ...old,
    key: 'english',
    headerRef: 'english',
    page_key: 0,
    program: { key: 'b1', admissionKey: 'a2' },
  };
  const books = { ...old, key: 'books', headerRef: 'books', amount: 25 };
  await put({
    'students/payer/invoices/old': old,
    'students/payer/invoices/line': { ...old, key: 'line', isHeader: false },
    'students/payer/invoices/paid': { ...old, key: 'paid', headerRef: 'paid', isPaid: paymentStatus.paid },
    // Must stay although they come first: the one belongs to another programme, the other has no tuition.
    'students/payer/invoices/english': english,
    'students/payer/invoices/books': books,
  });
  student.fetchInvoice('payer');
  const done = jest.fn();
  const pay = () => student.addSchoolFee(fees, admission, student.account, null, done);
  await Promise.all([pay(), pay()]);
  expect(done.mock.calls).toEqual([[true, null]]);

  const invoices = await list('students/payer/invoices');
  expect(invoices).toHaveLength(6);
  expect(invoices).toEqual(expect.arrayContaining([english, books]));
  const stay: readonly unknown[] = ['paid', 'english', 'books'];
  const isNew = ({ key, isHeader }: (typeof invoices)[number]) => isHeader && !stay.includes(key);
  const [header, ...others] = invoices.filter(isNew);
  expect(others).toEqual([]);
  expect(header).toMatchObject({
    amount: 120,
    description: 'Monthly',
    issue_yearKey: 'year_12',
    display_shift: 'Morning',
  });
  const lines = invoices.filter(({ headerRef, isHeader }) => headerRef === header?.key && !isHeader);
  expect(lines.map(({ description, invoice_type }) => [description, invoice_type])).toEqual(
    expect.arrayContaining([
      ['Grade 8', { key: 2, text: 'Tuition Fee' }],
      ['Books', { key: 10, text: 'Other Fee' }],
    ]),
  );
  await until(() => student.invoiceDetail.length === 2);
  expect(student.selectedInvoice?.key).toBe(header?.key);
});

test('two devices that choose another plan at the same moment leave one bill', async () => {
  // Another program of the office stores no `page_key`.
  const old: Invoice = { ...tuitionBill, key: 'old', headerRef: 'old', isHeader: true, page_key: undefined };
  await put({ 'students/both/invoices/old': old });
  const parent = openFees('both');
  await parent.fetchInvoice('both');
  expect(parent.invoices).toMatchObject([{ key: 'old' }]);
  const pay = (student: ReturnType<typeof openFees>) =>
    student.addSchoolFee(fees, admission, student.account, null, () => {});
  await Promise.all([pay(openFees('both')), pay(openFees('both'))]);
  const bills = (await list('students/both/invoices')).filter(({ isHeader }) => isHeader);
  expect(bills).toMatchObject([{ amount: 120 }]);
});

test('without a connection nothing is written, and the person can try again', async () => {
  const student = openFees('offline');
  const old: Invoice = { ...tuitionBill, key: 'old', headerRef: 'old', isHeader: true };
  await put({ 'students/offline/invoices/old': old });
  await cloud.setLine(false);
  const done = jest.fn();
  await student.addSchoolFee(fees, admission, student.account, null, done);
  await cloud.setLine(true);
  expect(done).toHaveBeenCalledWith(false, expect.objectContaining({ code: 'offline' }));
  expect(student.loadingAddSchoolFee).toBe(false);
  expect(await list('students/offline/invoices')).toEqual([old]);
});

test('what counts as tuition must be known', async () => {
  const student = openFees('unknown');
  jest.spyOn(cloud, 'get').mockResolvedValueOnce({ id: 'general', fields: null, fromCache: true });
  const done = jest.fn();
  await student.addSchoolFee(fees, admission, student.account, null, done);
  expect(done).toHaveBeenCalledWith(false, expect.objectContaining({ code: 'offline' }));
  expect(await list('students/unknown/invoices')).toEqual([]);
});

test("one child's admission that comes late is not taken for the next one's", async () => {
  const student = openFees('parent');
  const path = (child: string) => `academic_student_transcript/${child}/admission/${child}`;
  await put({ [path('first')]: { key: 'first' }, [path('second')]: { key: 'second' } });
  const answer = await cloud.get({ $ref: path('first') });
  let answerLate = () => {};
  jest
    .spyOn(cloud, 'get')
    .mockImplementationOnce(() => new Promise((resolve) => (answerLate = () => resolve(answer as never))));
  const late = student.fetchCurrentAdmission('first', 'first');
  await student.fetchCurrentAdmission('second', 'second');
  answerLate();
  await late;
  expect(student.StudentCurrentAdmission?.key).toBe('second');
});

test("one child's invoice never shows for the next, nor goes on being watched", async () => {
  const student = openFees('parent');
  const invoice = (amount: number) => ({ ...unpaid, key: 'i', headerRef: 'i', isHeader: true, amount });
  await put({ 'students/first/invoices/i': invoice(1), 'students/second/invoices/i': invoice(2) });
  student.fetchInvoice('first');
  await until(() => student.totalInvoice === 1);
  student.fetchInvoice('second');
  expect([student.totalInvoice, student.invoices]).toEqual([null, []]);
  await until(() => student.totalInvoice === 2);
  await put({ 'students/first/invoices/i': invoice(9) });
  expect(student.totalInvoice).toBe(2);
});

test('the active discount of a plan', async () => {
  const student = openFees('discount');
  const discount = (key: string, status: number) => ({ key, status: { key: status }, payment_option: monthly });
  await put({
    'stores/lrd_school/payment_discount/old': discount('old', 2),
    'stores/lrd_school/payment_discount/now': discount('now', 1),
  });
  await student.fetchDiscountOption('monthly');
  expect(student.selectedDiscountOption?.key).toBe('now');
  await student.fetchDiscountOption('yearly');
  expect(student.selectedDiscountOption).toBeNull();
});
