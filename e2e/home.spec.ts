import { button, expect, expectTab, rememberAccount, tab, test, time } from './school';

const ofSchool = (path: string) => `stores/lrd_school/${path}`;

test.describe('on a new device', () => {
  test.use({ language: null });

  test('a newcomer is asked for a language until one is chosen', async ({ page }) => {
    const chooser = page.getByRole('dialog', { name: 'Change Languages' });
    await page.goto('/');
    // Enter takes the language that looks chosen.
    await expect(chooser.getByRole('button', { name: 'English' })).toBeFocused();
    await chooser.getByRole('button', { name: 'Close' }).click();
    await expect(chooser).toBeHidden();
    await expectTab(page, 'Home');

    await page.reload();
    // Waits until the window has faded in.
    await page.getByText('Change Languages').waitFor();
    await page.keyboard.press('Escape');
    await expect(chooser).toBeHidden();
    await tab(page, 'More').click();

    await page.goto('/');
    await chooser.getByRole('button', { name: 'ភាសាខ្មែរ' }).click();
    await expectTab(page, 'ទំព័រដើម');
    await expect(page.getByRole('heading', { name: 'ព័ត៌មាន', exact: true })).toBeVisible();

    await page.reload();
    await expectTab(page, 'ទំព័រដើម');
    await page.waitForTimeout(500);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });
});

test('what the school changes shows by itself, also after the line was lost', async ({ page, school }) => {
  const section = ofSchool('section_news/section_science_fair');
  const enabled = await school.document(section);
  await school.put({ [section]: { ...enabled, isEnable: false } });
  await page.goto('/');
  const news = page.getByRole('button', { name: /412 books and a ramp/ });
  await expect(news).toBeVisible();
  const card = button(page, 'News');
  await expect(card).toHaveCount(0);
  await school.put({ [section]: enabled });
  await expect(card).toBeVisible();

  await school.faults({ offline: true });
  const newest = { key: 'rain', page_key: 99991231235959, created_at: time(Date.now()), name: 'The rain is back' };
  await school.put({ [ofSchool('apps_news/rain')]: newest });
  await page.waitForTimeout(1000);
  await expect(news).toBeVisible();
  await expect(card).toBeVisible();
  await school.faults({ offline: false });
  await expect(page.getByText('The rain is back')).toBeVisible();
});

test('the classes stay in place while the names of the exams above them are read', async ({
  context,
  page,
  school,
}) => {
  await rememberAccount(context, school, 'student_1001');
  await school.faults({ readDelayMs: 1000 });
  await page.goto('/');
  await tab(page, 'Account').click();
  await page.getByText('Mid-year exam').waitFor();
  await page.getByText('8A', { exact: true }).waitFor();
  const filter = page.getByRole('radio', { name: 'All' });
  const before = await filter.boundingBox();
  await expect(page.getByRole('button', { name: /^.?Science.*Date/s })).toBeVisible();
  expect(await filter.boundingBox()).toEqual(before);
});

test('a news item opens in full, and a link in it that could run code does nothing', async ({ page, school }) => {
  const path = ofSchool('apps_news/news_library');
  const news = await school.document(path);
  const [picture] = news.files as readonly { downloadUrl: string }[];
  const description = `<p>Bring <b>one book</b>, or</p><ul><li>two</li><li>three</li></ul>
      <img src="${picture?.downloadUrl}" alt="The library" onload="document.title = 'taken'">
      <p><a href="javascript:document.title = 'taken'">Win a prize</a></p><script>document.title = 'taken'</script>
      <p><a href="${picture?.downloadUrl}">The picture alone</a></p>`;
  await school.put({ [path]: { ...news, description } });
  await page.goto('/');
  await page.getByRole('button', { name: /412 books and a ramp/ }).click();
  await expect(page.getByText('one book')).toHaveCSS('font-family', /Bold/);
  await expect(page.getByText('three')).toBeVisible();
  await expect(page.getByRole('img', { name: 'The library' })).toBeVisible();
  const title = '412 books and a ramp';
  await expect(page).toHaveTitle(title);
  await page.getByText('Win a prize').click();
  expect(page.context().pages()).toHaveLength(1);
  expect(await page.title()).toBe(title);

  const opened = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'The picture alone' }).press('Enter');
  await (await opened).close();
  await page.getByRole('button', { name: 'Back' }).click();
  await expectTab(page, 'Home');
});
