/*
 * Follows parents as they ask for leave, share a device with another family and move on before a
 * page has arrived. Much of it is about timing: writes that fail, reads that are slow and socket
 * messages that are held back, so that states which normally pass in an instant can be looked at.
 * `school` is used both to disturb the app and to read or change what it stored. The counts of
 * Pending and Approved build on the requests that are there at the start.
 */
import { signIn, signOut } from './accounts';
import { button, expect, rememberAccount, tab, test } from './school';

test('a parent asks for leave over a leap day, once, and sees the answer of the school come in', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await tab(page, 'Account').click();
  await page.getByRole('button', { name: 'Permission' }).click();
  await page.getByText('Sovann Rachana').last().click();
  await expect(page.getByText('Pending')).toHaveCount(1);
  await page.getByRole('button', { name: 'Create Permission' }).click();

  await page.getByPlaceholder('សរសេរមូលហេតុ').fill('A cousin marries.');
  await page.getByText('ជ្រើសរើសឯកសារ').click();
  // The wait begins before the press, or the chooser could open before anyone listens for it.
  const picker = page.waitForEvent('filechooser');
  await page.getByText('ឯកសារហ្វាល់').last().click();
  await (
    await picker
  ).setFiles({ name: 'invitation.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  await expect(page.getByText('invitation.pdf')).toBeVisible();
  // 2028 is a leap year, so this range covers three days, with 29 February in the middle. A date
  // field takes the year first, while the page shows the day first.
  for (const [row, day, shown] of [
    ['ចាប់ពីថ្ងៃ', '2028-02-28', '28/02/2028'],
    ['រហូតដល់ថ្ងៃ', '2028-03-01', '01/03/2028'],
  ] as const) {
    await page.getByText(row).last().click();
    await page.locator('input[type=date]:visible').last().fill(day);
    await page.getByRole('button', { name: 'Confirm' }).last().click();
    await expect(page.getByText(shown)).toBeVisible();
  }
  // The first attempt is refused. The form then has to keep its reason, file and dates, because
  // nothing is filled in again before the second attempt.
  await school.faults({ failWrites: 9 });
  await page.getByRole('button', { name: 'បញ្ជូនពាក្យស្នើរសុំ' }).click();
  await expect(button(page, 'OK')).toBeVisible();
  await school.faults({ failWrites: 0 });
  await button(page, 'OK').click();
  // Two quick presses must make one request: Pending goes from 1 to 2, not to 3.
  await page.getByRole('button', { name: 'បញ្ជូនពាក្យស្នើរសុំ' }).dblclick();
  await page.getByText('អរគុណ').click();
  await expect(page.getByText('Pending')).toHaveCount(2);
  // What was refused at first does not wait for another try.
  await page.getByRole('button', { name: 'Create Permission' }).click();
  await expect(page.getByPlaceholder('សរសេរមូលហេតុ')).toHaveValue('');
  await button(page, 'Back').last().click();

  const requests = await school.collection('students/student_1009/permissions');
  const sent = requests.filter(({ fields }) => fields.reason === 'A cousin marries.');
  // One inner list means one request was stored. Its days are numbers built from year, month and
  // day, with the first and the last included.
  expect(sent.map(({ fields }) => fields.arrayDates)).toEqual([[20280228, 20280229, 20280301]]);
  expect(sent[0]?.fields.attachment).toMatchObject({ fileName: 'invitation.pdf', fileType: 'application/pdf' });

  // The default keeps the types simple. The check above has already made sure that there is one
  // request.
  const [{ id, fields } = { id: '', fields: {} }] = sent;
  await expect(page.getByText('Approved')).toHaveCount(1);
  // Written back whole with a new status. The open page has to follow by itself, from one Approved
  // to two, as nothing reloads it.
  const approved = { ...fields, request_status: { key: 2, text: 'Approved' } };
  await school.put({ [`stores/lrd_school/permissions/${id}`]: approved });
  await expect(page.getByText('Approved')).toHaveCount(2);
});

test('the next family on a device sees nothing of the last one, on a slow line either', async ({ page, school }) => {
  await page.goto('/');
  await signIn(page, 'PARENT', '012000101');
  await button(page, 'Permission').click();
  await page.getByText('Sovann Rachana').last().click();
  await expect(page.getByText('Pending')).toHaveCount(1);
  await button(page, 'Back').last().click();
  await button(page, 'Close').click();
  await signOut(page);
  await expect(page.getByText('Sovann Rachana')).toHaveCount(0);

  const requests = await school.collection('students/student_1009/permissions');
  // Names and reasons the first family has seen. They are collected before the next family signs
  // in.
  const former = ['Kong Sreypov', 'Rachana', 'Rithy', ...requests.map(({ fields }) => String(fields.reason))];
  // Looks at the text after every change to the page, so even a brief glimpse leaves a mark on
  // `window`, which a check at the end alone would not notice. The observer lives in this document
  // and would not outlast a reload.
  await page.evaluate((words) => {
    const look = () => {
      if (words.some((word) => document.body.innerText.includes(word))) Object.assign(window, { sawFormer: true });
    };
    new MutationObserver(look).observe(document.body, { childList: true, subtree: true, characterData: true });
  }, former);
  // A second of delay leaves room for old data to show up before the new data arrives.
  await school.faults({ readDelayMs: 1000 });
  await signIn(page, 'PARENT', '012000103');
  await button(page, 'Permission').click();
  await page.getByText('Mao Bopha').last().click();
  await expect(page.getByText("There's no content to show right now.")).toBeVisible();
  expect(await page.evaluate(() => 'sawFormer' in window)).toBe(false);
});

test('a child whose page comes late does not open over what the parent has gone on to', async ({
  context,
  page,
  school,
}) => {
  let isHeld = false;
  let held: (() => void)[] = [];
  // A handler for the server's messages turns off their automatic forwarding, so it has to send
  // each one on itself, now or later. What the page sends still goes straight through. Only
  // sockets opened after this call are routed, so it comes before the first page load.
  await context.routeWebSocket(/.*/, (socket) => {
    socket.connectToServer().onMessage((answer) => {
      if (isHeld) held.push(() => socket.send(answer));
      else socket.send(answer);
    });
  });
  // Ends the holding first, then sends what has waited in the order it came. The list is emptied,
  // so that the next round doesn't send the same messages again.
  const arrive = () => {
    isHeld = false;
    held.forEach((answer) => answer());
    held = [];
  };
  await rememberAccount(context, school, 'parent_1', 'PARENT');
  await page.goto('/');
  await tab(page, 'Account').click();
  const details = button(page, 'View details').first();
  await expect(details).toBeVisible();
  // The parent goes on in two ways, within the account and to another tab. The answers are held
  // from before the press on the details until after the parent has moved on.
  for (const next of [button(page, 'Permission'), tab(page, 'More')]) {
    isHeld = true;
    await details.click();
    await next.click();
    arrive();
    // The check below would pass at once, so a late page first gets a second to open.
    await page.waitForTimeout(1000);
    await expect(page).not.toHaveURL(/CHILD_PROFILE/);
    // Closes what Permission may have opened, so that the next round can press the details again.
    if (await button(page, 'Close').isVisible()) await button(page, 'Close').click();
  }
  // The counterpart: with nothing held back, the same press does open the profile. Without it, the
  // checks above would also pass if the button did nothing.
  await tab(page, 'Account').click();
  await details.click();
  await expect(page).toHaveURL(/CHILD_PROFILE/);
});
