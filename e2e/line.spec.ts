/*
 * Takes the line away and gives it back while a class is open, once as a student and once as a
 * parent. Each case goes through the tabs three times: offline with nothing loaded, online again,
 * and offline with content. The order matters, because the last round relies on what the second
 * has loaded.
 */
import type { Page } from '@playwright/test';
import { MATHS, openChild } from './classroom';
import { button, expect, rememberAccount, tab, test } from './school';

/** A text on each tab of the mathematics class. */
const contents = {
  Lessons: 'Review before the test',
  Discussion: 'Team Romduol needs one',
  Classwork: 'Homework: triangles',
  Group: 'tall is our school?',
  People: 'Keo Sreymom',
};

const classOfStudent = (page: Page) => button(page, MATHS);
const classOfParent = (page: Page) => page.getByRole('button', { name: /^Mathematics/ });

test.describe('without a connection', () => {
  // The last number says how many entries of `contents` apply: a parent gets the first four,
  // without People.
  for (const [who, uid, loginType, classOf, tabs] of [
    ['a student', 'student_1001', 'STUDENT', classOfStudent, 5],
    ['a parent', 'parent_1', 'PARENT', classOfParent, 4],
  ] as const) {
    test(`each page of a class tells ${who} so, and shows its content when the line is back`, async ({
      context,
      page,
      school,
    }) => {
      await rememberAccount(context, school, uid, loginType);
      await page.goto('/');
      await tab(page, 'Account').click();
      if (loginType === 'PARENT') await openChild(page);
      const shows = (text: string) => page.getByText(text).filter({ visible: true }).first();
      const lost = page.getByText('There is no connection to the school.').filter({ visible: true });
      const shown = Object.entries(contents).slice(0, tabs);
      const visit = (tab: string) => page.getByRole('tab', { name: tab }).click();

      await expect(classOf(page)).toBeVisible();
      // Waits until the code of the other pages is loaded.
      await page.waitForTimeout(1000);
      await school.faults({ offline: true });
      // The class is opened after the line is lost, so its tabs have no content to fall back on.
      await classOf(page).click();
      for (const [tab] of shown) {
        await visit(tab);
        await expect(lost).toBeVisible();
      }
      // This holds for the open page and those below it.
      await school.faults({ offline: false });
      // Begins with the tab that was visited last and is still open, so that one has to recover
      // without being left. `reverse` changes `shown` itself, so the round below goes in this
      // order too.
      for (const [tab, content] of shown.reverse()) {
        await visit(tab);
        await expect(shows(content)).toBeVisible();
        await expect(lost).toHaveCount(0);
      }

      // The content stays, with the same notice above it.
      await school.faults({ offline: true });
      for (const [tab, content] of shown) {
        await visit(tab);
        await expect(lost).toBeVisible();
        await expect(shows(content)).toBeVisible();
      }
      await school.faults({ offline: false });
      // The notice has to go away by itself, without another visit to a tab.
      await expect(lost).toHaveCount(0);
    });
  }
});
