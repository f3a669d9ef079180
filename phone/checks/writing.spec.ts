import { expect, test } from '../kit';
import { enter, openClass } from '../people';

test('a student comments, and the keyboard leaves no gap behind', async ({ startPhone }) => {
  const phone = await startPhone();
  await enter(phone, 'STUDENT', '1002');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap(/របៀបសរសេរ/);
  await phone.sees('Write a comment');
  const field = () => phone.fields().at(-1).layout;
  const before = field().pageY;
  await phone.write('Write a comment...', 'Thank you');
  await expect.poll(() => field().pageY + field().height).toBeLessThanOrEqual(phone.window.height - 300);
  await phone.back();
  await expect.poll(() => field().pageY, 'where the field is after the keyboard has gone').toBe(before);
  const { pageY, height } = field();
  await phone.touch(phone.window.width - 30, pageY + height / 2);
  await phone.sees('Keo Sreymom');
});

test('on an iPhone, an answer stays above the keyboard, and its photos can be picked', async ({ startPhone }) => {
  const phone = await startPhone({
    system: 'ios',
    window: { width: 390, height: 844 },
    insets: { top: 59, right: 0, bottom: 34, left: 0 },
  });
  await enter(phone, 'STUDENT', 'S37', '123456789');
  await phone.tap('Start Placement Test');
  await phone.sees('SUBMIT');
  for (let i = 0; i < 40 && !phone.find('Write your answer...'); i++) await phone.scroll(200);
  await phone.write('Write your answer...', 'By the river.');
  await expect.poll(() => !!phone.find('Write your answer...'), 'the field is in sight').toBe(true);
  phone.blur(phone.focused);
  for (let i = 0; i < 9 && !phone.find('Attachment'); i++) await phone.scroll(200);
  await phone.tap('Attachment');
  await phone.tap('Photos');
  await phone.sees(/\.jpg$/);
});

test('a homework outlives the end of the app, and is handed in with a file', async ({ startPhone }) => {
  const first = await startPhone();
  await enter(first, 'STUDENT', '1004');
  await openClass(first, 'អក្សរសាស្ត្រខ្មែរ');
  await first.tap('Classwork');
  await first.tap(/A morning in/);
  await first.sees('Introduction');
  await first.tap('កិច្ចការផ្ទះ');
  await first.tap('Start');
  await first.sees('Answer ...');
  await first.write('Answer ...', 'The yard smells of rain.');
  await first.putAway();
  await new Promise((resolve) => setTimeout(resolve, 600));
  await first.close();
  const phone = await startPhone({ storage: first.storage, disk: first.disk });
  await phone.sees('The yard smells of rain.', 15_000);
  await phone.tap('Attach file');
  await phone.tap('Files');
  await phone.sees('lesson-pythagoras.pdf');
  await phone.tap('Submit');
  await phone.tap('OK');
  await phone.sees('Thank you for your efforts!');
});
