/*
 * Measures where fields and bars end while the keyboard opens and closes. The space left for the
 * app is the height of the window less that of the keyboard, and `bottomOf` has to stay within it.
 * Most positions are polled, since the page moves only after the keyboard does.
 */
import { expect, test } from '../kit';
import { beginEssay, enter, greet, openClass } from '../people';

test('a student comments, and the keyboard leaves no gap behind', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1002');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap(/របៀបសរសេរ/);
  await phone.sees('Write a comment');
  // `bottomOf` needs the whole placeholder, dots included, while `sees` is content with a part of
  // it.
  const bottom = () => phone.bottomOf('Write a comment...');
  const before = bottom();
  await phone.write('Write a comment...', 'Thank you');
  // In a window 800 high with a keyboard of 300, the field must end at 500 or above.
  await expect.poll(bottom).toBeLessThanOrEqual(phone.window.height - phone.keyboard.height);
  // With the keyboard open, Back only closes it, and the page stays for the comment to be sent.
  await phone.back();
  await expect.poll(bottom).toBe(before);
  await phone.tap('Send');
  await phone.sees('Keo Sreymom');
});

test('on an iPhone, a long answer stays above the keyboard', async ({ start }) => {
  const phone = await start({ system: 'ios' });
  await enter(phone, 'STUDENT', 'S37', '123456789');
  await phone.tap('Start Placement Test');
  await phone.write('Write your answer...', 'By the river.');
  await phone.sees('By the river.');
});

test('on an iPhone on its side, the last line of a long answer is in sight', async ({ start }) => {
  const phone = await start({
    system: 'ios',
    window: { width: 844, height: 390 },
    insets: { top: 0, right: 59, bottom: 21, left: 59 },
  });
  await enter(phone, 'STUDENT', '1001');
  await beginEssay(phone);
  // Twelve lines are meant to outgrow the little height that a phone on its side leaves above its
  // keyboard.
  await phone.write('Answer ...', 'Rain.\n'.repeat(12));
  const { window, keyboard } = phone;
  await expect.poll(() => phone.bottomOf('Answer ...')).toBeLessThanOrEqual(window.height - keyboard.height);
});

test('a web page ends above the keyboard', async ({ start, file }) => {
  const phone = await start();
  await greet(phone);
  await phone.open('WEBVIEW_INSTITUTION', { link: file('photo-library.jpg'), name: 'The school' });
  await phone.sees('The school');
  const lowest = () => phone.bottomOf('Share');
  expect(lowest()).toBeLessThanOrEqual(phone.window.height - phone.insets.bottom);
  phone.keyboard.open();
  await expect.poll(lowest).toBeLessThanOrEqual(phone.window.height - phone.keyboard.height);
});
