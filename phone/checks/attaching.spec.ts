/*
 * Attaches photos, voice notes and files the way a student does, from the tap on a button to the
 * text that proves the result. Each test starts a phone of its own and enters as a student. What
 * can't be read on the screen, such as a sound that plays, is looked up in `phone.done`.
 */
import { expect, test } from '../kit';
import { beginEssay, enter, handIn, openClass, restart } from '../people';

test('a student posts a photo and a voice note', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1003');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap('Discussion');
  await phone.sees('on your mind?');
  await phone.tap('Photo');
  await phone.sees('Post');
  await phone.write('Write a discussion topic', 'Our library');
  await phone.tap('Photo');
  await phone.tap('Voice');
  // `sees` tries a pattern on each text by itself, so `^` means the start of the timer's text. The
  // note is stopped once a second has passed, which the 00:02 below relies on.
  await phone.sees(/^1\.\d+ seconds/);
  await phone.tap('Voice');
  await phone.tap('Post');
  await phone.sees('Our library');
  await phone.sees('00:02');
});

test('on an iPhone, a voice note can be heard before it is posted', async ({ start }) => {
  const phone = await start({ system: 'ios' });
  await enter(phone, 'STUDENT', '1003');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap('Discussion');
  await phone.tap('Photo');
  await phone.tap('Voice');
  await phone.sees(/^1\.\d+ seconds/);
  await phone.tap('Voice');
  await phone.tap('Play');
  await expect.poll(() => phone.done).toContainEqual(expect.stringMatching('plays file:'));
});

test('on an iPhone, photos can be attached to an answer', async ({ start }) => {
  const phone = await start({ system: 'ios' });
  await enter(phone, 'STUDENT', 'S37', '123456789');
  await phone.tap('Start Placement Test');
  await phone.tap('Attachment');
  await phone.tap('Photos');
  // Waits until a name ending in .jpg can be touched, without tapping it.
  await phone.reach(/\.jpg$/);
});

test('a homework outlives the end of the app, and is handed in with a file', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1004');
  await beginEssay(phone);
  await phone.write('Answer ...', 'The yard smells of rain.');
  await restart(phone);
  // Nothing is typed after the restart, so the answer must have been kept.
  await phone.sees('The yard smells of rain.');
  await phone.tap('Attach file');
  await phone.tap('Files');
  await phone.sees('lesson-pythagoras.pdf');
  await handIn(phone);
  await phone.sees('Thank you for your efforts!');
});
