import { anotherDevice, button, expect, openRoute, rememberAccount, tab, test, time } from './school';

type Invoice = Readonly<Record<string, unknown>> & {
  readonly isHeader: boolean;
  readonly isPaid: { readonly key: number };
};

test("a family sees each child's own bills, and pays another way without losing one", async ({ page, school }) => {
  const invoicesOf = async (student: string) =>
    (await school.collection(`students/${student}/invoices`)).map(({ id, fields }) => ({
      path: `students/${student}/invoices/${id}`,
      fields: fields as Invoice,
    }));
  const unpaid = async (student: string) => (await invoicesOf(student)).filter(({ fields }) => fields.isPaid.key === 2);

  await rememberAccount(page.context(), school, 'parent_1', 'PARENT');
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  await openRoute(page, 'STUDENT_INVOICE', { studentKey: 'student_1001' });
  await expect(page.getByText('$295.50')).toBeVisible();
  await page.goBack();
  await openRoute(page, 'STUDENT_INVOICE', { studentKey: 'student_1009' });
  await expect(page.getByText(/LRD-0413/)).toBeVisible();
  await expect(page.getByText(/\$/)).toBeHidden();

  const [first] = await invoicesOf('student_1001');
  if (first) await school.put({ [first.path]: { ...first.fields, invoice_no: 'of her brother' } });
  const paid = { isPaid: { key: 1, text: 'Paid' }, invoice_no: 'LRD-0500', received_date: time(Date.now()) };
  const bills = (await unpaid('student_1009')).map(({ path, fields }) => [path, { ...fields, ...paid }]);
  await school.put(Object.fromEntries(bills));
  await expect(page.getByText(/Tuition Fee Invoice No/)).toHaveCount(2);
  await expect(page.getByText(/of her brother/)).toBeHidden();

  const device = await anotherDevice(page.context().browser()!);
  await rememberAccount(device, school, 'student_1001');
  const own = await device.newPage();
  await own.goto(page.url());
  await expect(tab(own, 'Account')).toBeVisible();
  await openRoute(own, 'PAYMENT_OPTION');
  await own.getByText('Full year', { exact: true }).click();
  const before = await invoicesOf('student_1001');
  await school.faults({ failWrites: 9 });
  await button(own, 'Confirm').click();
  await button(own, 'Yes').click();
  await expect(own.getByText('Cannot change your payment option. Please try again.')).toBeVisible();
  await school.faults({ failWrites: 0 });
  expect(await invoicesOf('student_1001')).toEqual(before);
  await button(own, 'OK').click();
  await button(own, 'Confirm').click();
  await button(own, 'Yes').click();
  await expect(own.getByText('Payment Option')).toBeHidden();
  const amounts = (await unpaid('student_1001')).map(({ fields }) => fields.amount);
  expect(amounts.sort()).toEqual([30, 560, 590]);
  await device.close();
});

test('a day that is chosen again while another one is on its way', async ({ page, school }) => {
  await rememberAccount(page.context(), school, 'student_1001');
  await page.goto('/');
  await expect(tab(page, 'Account')).toBeVisible();
  await openRoute(page, 'LIST_ATTENDANCE');
  const choose = async (daysAgo: number) => {
    const day = new Date(Date.now() - daysAgo * 86_400_000);
    await page.getByRole('button', { name: /day, .* \d{4}$/ }).click();
    await page
      .getByLabel('Attendance', { exact: true })
      .locator('visible=true')
      .and(page.locator('input'))
      .fill(day.toLocaleDateString('sv-SE', { timeZone: 'Asia/Phnom_Penh' }));
    await button(page, 'Confirm').click();
  };
  await school.faults({ readDelayMs: 700 });
  await choose(3);
  await choose(4);
  await choose(3);
  await expect(page.getByText('There is no attendance record.')).toBeHidden();
  await expect(page.getByText(/^\d+:\d\d [AP]M$/)).toHaveText(['17:46 PM', '9:36 AM', '7:46 AM']);
});
