import { expect, rememberAccount, test } from './school';

test('a parent asks for leave over a leap day, once, and finds the request in the list', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await page.getByRole('button', { name: 'Account' }).last().click();
  await page.getByRole('button', { name: 'Permission' }).click();
  await page.getByText('Sovann Rachana').last().click();
  await expect(page.getByText('Pending')).toHaveCount(1);
  await page.getByRole('button', { name: 'Create Permission' }).click();

  await page.getByPlaceholder('សរសេរមូលហេតុ').fill('A cousin marries.');
  for (const [row, day, shown] of [
    ['ចាប់ពីថ្ងៃ', '2028-02-28', '28/02/2028'],
    ['រហូតដល់ថ្ងៃ', '2028-03-01', '01/03/2028'],
  ] as const) {
    await page.getByText(row).last().click();
    await page.locator('input[type=date]:visible').last().fill(day);
    await page.getByRole('button', { name: 'Confirm' }).last().click();
    await expect(page.getByText(shown)).toBeVisible();
  }
  await page.getByRole('button', { name: 'បញ្ជូនពាក្យស្នើរសុំ' }).dblclick();
  await page.getByText('អរគុណ').click();
  await expect(page.getByText('Pending')).toHaveCount(2);

  const requests = await school.collection('students/student_1009/permissions');
  const sent = requests.filter(({ fields }) => fields.reason === 'A cousin marries.');
  expect(sent.map(({ fields }) => fields.arrayDates)).toEqual([[20280228, 20280229, 20280301]]);
});
