/*
 * Speaks to the app and listens to what it plays, in the same lesson.
 */
import { expect, test } from '../kit';
import { enter } from '../people';

test('a student says a sentence', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1001');
  await phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
  await phone.tap(/Sentence pron/i);
  // `say` waits until the app listens, and the finger lifts only after that, so no fixed pause is
  // needed.
  await phone.hold('Hold to speak', () => phone.say('the river is wide and calm today'));
  await phone.sees('Well done!');
});

test('on an iPhone, a recording plays from its copy', async ({ start }) => {
  const phone = await start({ system: 'ios' });
  await enter(phone, 'STUDENT', '1001');
  await phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
  await phone.tap(/Sentence pron/i);
  await expect.poll(() => phone.done).toContainEqual(expect.stringMatching(/^plays file:/));
});
