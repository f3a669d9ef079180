/*
 * Takes one student through a whole day in a single page: signing in, checking in, an exercise,
 * group work, a message to a teacher, and signing out. The same steps run once in English and once
 * in Khmer, with most labels taken from the app's own translations. Each step starts on the page
 * where the one before it ended, so the presses on Back are part of the path.
 */
import { strings } from '../app/foundation/translator';
import { signIn } from './accounts';
import { expect, expectTab, tab, test } from './school';

for (const language of ['en', 'kh'] as const) {
  test.describe(`in ${language}`, () => {
    test.use({ language });

    test('a student’s whole day, from signing in to signing out', async ({ page }) => {
      // `exact` counts for plain strings and is ignored for patterns, which is why some patterns
      // carry their own `^` and `$`. Hidden buttons of the same name are left out, as a click
      // needs a single match.
      const button = (name: string | RegExp) =>
        page.getByRole('button', { name, exact: true }).filter({ visible: true });
      const press = (name: string | RegExp) => button(name).click();
      await page.goto('/');
      await signIn(page, 'STUDENT', '1001');

      await press('គណិតវិទ្យា');
      await press(strings('check'));
      await expect(button(strings('alreadyCheckIn'))).toBeDisabled();

      await press(new RegExp(`^\\d+.${strings('lessons')}$`));
      await press(/^Find the missing side/);
      await expect(page.getByText('Five short questions').last()).toBeVisible();
      await press(strings('enterExercise'));
      await page.getByRole('radio', { name: /^The hypotenuse/ }).click();
      await press('Next');
      // With five questions, 40 percent stands for the second, so one answer has moved the bar on.
      await expect(page.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '40');
      await press(strings('back'));
      await page.getByText(strings('cancel'), { exact: true }).filter({ visible: true }).click();
      await press(strings('back'));

      await page.getByRole('tab', { name: strings('group') }).click();
      await press(/How tall is our school/);
      await press(new RegExp(`^${strings('yourWork')}`));
      await press(strings('attach'));
      // The wait begins before the press and is awaited after it; begun later, it could miss the
      // file chooser.
      const picker = page.waitForEvent('filechooser');
      await press(/^(Files|ឯកសារ)$/);
      await (await picker).setFiles({ name: 'plan.pdf', mimeType: 'application/pdf', buffer: Buffer.from('A plan.') });
      await press(strings('submit'));
      await expect(button(new RegExp(`^${strings('yourWork')}`))).toContainText(strings('submitted'));
      await press(strings('back'));

      await page.getByRole('tab', { name: strings('people') }).click();
      await press(/012000201/);
      const message = page.getByPlaceholder(strings('writeMessage'));
      await message.fill('អរគុណលោកគ្រូ!');
      await message.press('Enter');
      // The emptied field shows that the message was taken, before it is looked for in the
      // conversation.
      await expect(message).toHaveValue('');
      await expect(page.getByText('អរគុណលោកគ្រូ!')).toBeVisible();
      await press(strings('back'));
      await press(strings('back'));

      await tab(page, strings('more')).click();
      await press(strings('logOut'));
      await press('Yes');
      await expect(page.getByText('1001')).toHaveCount(0);
      await tab(page, strings('account')).click();
      await expectTab(page, strings('account'));
      await expect(button('គណនីសិស្ស')).toBeVisible();
    });
  });
}
