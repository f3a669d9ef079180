/*
 * Checks where the app meets the system around it: messages, links that lead out of a player, and
 * the colour of the status bar. The first two run on Android and iOS, since a message reaches the
 * user differently there. Results are read from the screen, from `phone.done` or from
 * `phone.statusBar`.
 */
import { expect, test } from '../kit';
import { enter } from '../people';

for (const system of ['android', 'ios'] as const) {
  test(`a message of the school opens what it is about on ${system}`, async ({ start, school }) => {
    const phone = await start({ system });
    await enter(phone, 'PARENT', '012000103');
    const notification = { title: 'Science Fair', body: 'Come and ask.' };
    const data = { type: 'ANNOUNCEMENT', key: 'announcement_science_fair' };
    const push = JSON.stringify({ topic: 'KVT_CLASSROOM_GENERAL_TEST', notification, data });
    await fetch(`${school}/control/push`, { method: 'POST', body: push });
    // On an iPhone with the app open this taps the title within the app. Otherwise it waits for
    // the notification and reports it as touched.
    await phone.touchMessage('Science Fair');
    await phone.sees('Fourteen teams show what they found out');
  });

  test(`a link in a film’s player leaves the film where it is on ${system}`, async ({ start }) => {
    const phone = await start({ system });
    await enter(phone, 'STUDENT', '1001');
    await phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
    await phone.tap(/Short story/i);
    await phone.tap('Play video');
    // The player's page has to exist before a link in it can be followed.
    await expect.poll(() => phone.pages.last).toBeTruthy();
    phone.pages.follow('https://videos.example/channel');
    await expect.poll(() => phone.done).toContain('opens https://videos.example/channel');
  });
}

test('the time and the battery are white on dark pages, and only there', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1001');
  const look = () => phone.statusBar;
  await expect.poll(look).toBe('dark-content');
  await phone.tap('More');
  await expect.poll(look, 'above the menu').toBe('light-content');
  await phone.tap('Account');
  // The menu stays in place behind the other tab, so its light style must give way although it has
  // not closed.
  await expect.poll(look, 'above the other tab, while the menu is still there').toBe('dark-content');
  await phone.open('HOLIDAY');
  await expect.poll(look, 'on a coloured bar').toBe('light-content');
  await phone.open('PROFILE');
  await expect.poll(look, 'on a white page above it').toBe('dark-content');
  await phone.back();
  // Closing the profile uncovers the holiday page, whose light style has to return.
  await expect.poll(look, 'after it has closed').toBe('light-content');
});
