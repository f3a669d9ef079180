import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { shownAlerts } from '@/platform/alerts/memory';
import { open } from '../testKit';
import { classPath, put, schoolClass, year } from '@/stores/testKit';
import AdmissionProgramScreen from './AdmissionProgramScreen';
import StudentInvoiceScreen from './bills/StudentInvoiceScreen';
import ReviewGradeSheetScreen from './grades/ReviewGradeSheetScreen';

const subject = (name_en: string) => ({ key: name_en, subject: { key: name_en, name_en } });

test("a child's month: results as they come in, and nothing to open where there is none", async () => {
  const sheet = { key: 'sheet', monthKey: 202604 };
  await put({
    'institute_training_level_batch/8a/schedules/maths': schoolClass('maths', { schedule_subject: subject('Maths') }),
    'institute_training_level_batch/8a/schedules/art': schoolClass('art', { schedule_subject: subject('Art') }),
    [`${classPath('maths')}/grade_sheets/sheet`]: sheet,
    'grade_sheet_movements/sheet/grade_sheet_students/rithy_sheet': { result: '7,5 ', gradingScale: { grade: 'B' } },
  });
  const { parent, opened } = await open(ReviewGradeSheetScreen);
  expect(screen.getByText("There' no grade sheet.")).toBeTruthy();
  await act(async () => {
    const program = { key: 'grade_8', admissionKey: 'admission' };
    parent.selection = { child: { key: 'rithy' }, program, batchKey: '8a', period: year };
    parent.onSelectedGradeSheet({ gradeSheet: sheet, fetchedGrade: null }, { navigate: () => {} } as never);
  });
  expect(await screen.findByText('7.50')).toBeTruthy();
  await fireEvent.press(screen.getByText('Art'));
  expect(opened).toEqual([]);
  await fireEvent.press(screen.getByText('Maths'));
  expect(opened).toEqual(['VIEW_GRADE_COMMENT']);

  // A school may list the courses of the transcript in place of the classes.
  await act(async () => {
    const failed = { point: 0, result: 0, gradingScale: { grade: 'F' } };
    parent.subjectStudentGrades = [{ key: 'course', schedule_subject: subject('Khmer'), ...failed }];
  });
  expect(await screen.findByText('0.00')).toBeTruthy();
  expect(screen.getByText('F')).toBeTruthy();
});

test('a programme that could not be changed is told on the page beneath', async () => {
  const program = { name: 'Grade 8', admissionKey: 'a', program: { name: 'General' } };
  const admission = { key: 'a', student: { key: 'rithy' }, program_academic: program };
  await put({ 'academics_major_admission/a': admission });
  const fails = { CHANGED_PROGRAM: () => Promise.reject(new Error('no answer')) };
  const { student, opened } = await open(AdmissionProgramScreen, fails);
  expect(screen.getByText('No information')).toBeTruthy();
  await act(async () => {
    student.uid = 'rithy';
  });
  await fireEvent.press(await screen.findByText('General'));
  expect(opened).toEqual(['back']);
  await waitFor(() => expect(shownAlerts.at(-1)?.title).toBe('Something went wrong.'));
});

test.each([
  ['is for books', {}, 'Unpaid', '$25.00'],
  ['has no price', { price: null }, 'Unpaid', undefined],
  ['has a price that may mean two amounts', { price: '1,300.00' }, 'Unpaid', undefined],
  ['is prepaid', { isPaid: { key: 3 } }, 'Prepaid', undefined],
  ['is void', { isPaid: { key: 4, text: 'Void' }, invoice_no: '' }, 'Void', undefined],
  ['became void before it was paid', { isVoid: true }, 'Void', undefined],
  ['has a status of the office', { isPaid: { key: 9, text: 'In two parts' } }, 'In two parts', undefined],
  ['has a number but no status', { isPaid: null, invoice_no: 'LRD-7' }, 'LRD-7', undefined],
])('a bill that %s stands beside one for tuition', async (what, more, heading, due) => {
  const unpaid = {
    isPaid: { key: 2, text: 'Unpaid' },
    isEnrollVerify: true,
    page_key: 1,
    program: { admissionKey: 'a' },
  };
  const plan = { key: 'monthly', name: 'Monthly' };
  const tuition = { headerRef: 'tuition', invoice_type: { key: 2 }, amount: 250, fee: { paymentOption: plan } };
  const bill = (key: string) => `students/${what}/invoices/${key}`;
  await put({
    'stores/lrd_school/payment_discount/d': {
      status: { key: 1 },
      payment_option: plan,
      discount: 5,
      discount_type: { key: 1 },
    },
    [bill('tuition')]: {
      ...unpaid,
      key: 'tuition',
      headerRef: 'tuition',
      isHeader: true,
      page_key: 2,
      price: 260,
      invoice_no: 'T',
    },
    [bill('line')]: { ...unpaid, ...tuition, key: 'line', isHeader: false },
    [bill('other')]: { ...unpaid, key: 'other', headerRef: 'other', isHeader: true, price: 25, ...more },
  });
  await open(StudentInvoiceScreen, { studentKey: what });
  expect(await screen.findByText('$247.50')).toBeTruthy();
  expect(screen.getByText(heading)).toBeTruthy();
  expect(screen.queryAllByText(/^\$/).map(({ props }) => props.children)).toEqual(due ? ['$247.50', due] : ['$247.50']);
});
