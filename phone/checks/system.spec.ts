import { expect, test } from '../kit';
import { enter, greet } from '../people';

for (const system of ['android', 'ios'] as const) {
  test(`a message of the school shows while the app is open on ${system}`, async ({ start, school }) => {
    const phone = await start({ system });
    await greet(phone);
    const notification = { title: 'School trip', body: 'We leave at eight.' };
    const push = JSON.stringify({ topic: 'KVT_CLASSROOM_GENERAL_TEST', notification, data: {} });
    const isShown = () =>
      phone.done.includes('shows School trip: We leave at eight.') || phone.reads().includes('School trip');
    // It takes a moment until the school knows that this phone listens.
    const send = async () => isShown() || void (await fetch(`${school}/control/push`, { method: 'POST', body: push }));
    await expect.poll(send).toBe(true);
  });

  test(`a link in a film’s player leaves the film where it is on ${system}`, async ({ start }) => {
    const phone = await start({ system });
    await enter(phone, 'STUDENT', '1001');
    await phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
    await phone.tap(/Short story/i);
    await phone.tap('Play video');
    await expect.poll(() => phone.pages.last).toBeTruthy();
    phone.pages.follow('https://videos.example/channel');
    await expect.poll(() => phone.done).toContain('opens https://videos.example/channel');
  });
}
