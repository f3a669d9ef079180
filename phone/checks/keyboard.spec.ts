import { expect, test } from '../kit';
import { enter, openClass } from '../people';

test('a student comments, and the keyboard leaves no gap behind', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1002');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap(/របៀបសរសេរ/);
  await phone.sees('Write a comment');
  const bottom = () => phone.bottomOf('Write a comment...');
  const before = bottom();
  await phone.write('Write a comment...', 'Thank you');
  await expect.poll(bottom).toBeLessThanOrEqual(phone.window.height - phone.keyboard.height);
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
