import { expect, test } from '../kit';
import { enter, greet, openClass } from '../people';

for (const system of ['android', 'ios'] as const) {
  test(`a message of the school shows while the app is open on ${system}`, async ({ startPhone, home }) => {
    const phone = await startPhone({ system });
    await greet(phone);
    const notification = { title: 'School trip', body: 'We leave at eight.' };
    const push = JSON.stringify({ topic: 'KVT_CLASSROOM_GENERAL_TEST', notification, data: {} });
    const isShown = () =>
      phone.notes.some(({ kind }) => kind === 'notification') || phone.reads().includes(notification.title);
    // It takes a moment until the school knows that this phone listens.
    const send = async () => isShown() || void (await fetch(`${home}/control/push`, { method: 'POST', body: push }));
    await expect.poll(send).toBe(true);
  });

  test(`a link in a film’s player leaves the film where it is on ${system}`, async ({ startPhone }) => {
    const phone = await startPhone({ system });
    await enter(phone, 'STUDENT', '1001');
    phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
    await phone.tap(/Short story/i);
    await phone.tap('Play video');
    await expect.poll(() => phone.pages.size).toBe(1);
    phone.follows('https://videos.example/channel');
    expect(phone.notes).toContainEqual({ kind: 'opens', what: 'https://videos.example/channel' });
  });
}

test('on an iPhone, a voice note can be heard before it is posted', async ({ startPhone }) => {
  const phone = await startPhone({ system: 'ios' });
  await enter(phone, 'STUDENT', '1003');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap('Discussion');
  // The page takes no press while its posts are coming.
  await phone.sees('Prak Sophorn');
  await phone.tap('Photo', { last: false });
  await phone.sees('Write a discussion topic');
  await phone.tap('Voice');
  await new Promise((resolve) => setTimeout(resolve, 1300));
  await phone.tap('Voice');
  await phone.tap('Play');
  await expect.poll(() => phone.notes.some(({ kind }) => kind === 'plays')).toBe(true);
});
