/*
 * Plays through what needs the phone's own devices and viewers: recording, speech, the camera, the
 * choice of a date, and books. Each test starts a phone, enters or passes the greeting, and then
 * taps its way or opens a route directly. The phone is told what it hears, scans or picks, and the
 * test waits for the text that the app shows in return. Fixed pauses stand where a recording needs
 * some length.
 */
import { expect, test } from '../kit';
import { enter, greet, openClass } from '../people';

test('a student posts a photo and a voice note', async ({ startPhone }) => {
  const phone = await startPhone();
  await enter(phone, 'STUDENT', '1003');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap('Discussion');
  await phone.sees('on your mind?');
  await phone.tap('Photo', { last: false });
  await phone.sees('Post');
  await phone.write(0, 'Our library');
  await phone.tap('Photo');
  await phone.tap('Voice');
  // Records for 1.3 seconds, which the posted note shows as 00:02.
  await new Promise((resolve) => setTimeout(resolve, 1300));
  await phone.tap('Voice');
  await phone.tap('Post');
  await phone.sees('Our library');
  await phone.sees('00:02');
});

test('a student says a sentence', async ({ startPhone }) => {
  const phone = await startPhone();
  await enter(phone, 'STUDENT', '1001');
  phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
  await phone.tap(/Sentence pron/i);
  await phone.sees('Listen, then say');
  await new Promise((resolve) => setTimeout(resolve, 1500));
  await phone.hold('Hold to speak', async () => {
    // The words come half a second after the finger goes down and 0.2 seconds before it lifts, so
    // they fall within the recording.
    await new Promise((resolve) => setTimeout(resolve, 500));
    phone.hears('the river is wide and calm today');
    await new Promise((resolve) => setTimeout(resolve, 200));
  });
  await phone.sees('Well done!');
});

test('on an iPhone, a recording plays from its copy', async ({ startPhone }) => {
  const phone = await startPhone({ system: 'ios' });
  await enter(phone, 'STUDENT', '1001');
  phone.open('MODULE_BY_LESSON', { lesson: 'lesson_3' });
  await phone.tap(/Sentence pron/i);
  await phone.sees('Listen, then say');
  // Stays undefined until something has been played, so the poll below goes on asking.
  const played = () => phone.notes.find(({ kind }) => kind === 'plays')?.what;
  await expect.poll(played, 'iPhones need the end of a name for their own files').toMatch(/^file:.*\.\w{2,4}$/);
});

test('a parent scans a code, an applicant picks a birthday', async ({ startPhone }) => {
  const phone = await startPhone();
  await enter(phone, 'PARENT', '012000103');
  await phone.tap('Scan QR');
  await phone.sees('Ask for QR');
  await phone.scans('nobody');
  await phone.sees('No student account');
  await phone.tap('OK');
  await phone.back();
  phone.open('TESTING');
  await phone.tap('Register Placement Test');
  await phone.sees('Last Name (Khmer)');
  await phone.scroll(700);
  // Months count from 0, so 4 is May, and the page shows 06/05/2012. The date has to be there
  // before the tap that asks for it.
  phone.picks.date = Date.UTC(2012, 4, 6);
  await phone.tap('Date of Birth');
  await phone.sees('06/05/2012');
});

test('books and documents open in their pages', async ({ startPhone, file }) => {
  const phone = await startPhone();
  await greet(phone);
  await phone.tap('Home');
  phone.open('READ_BOOK_PDF', { book: { downloadUrl: file('lesson-pythagoras.pdf') } });
  await phone.sees(/^[1-9] of [1-9]/, 15_000);
  await phone.back();
  phone.open('READ_BOOK_EPUB', { book: { key: 'kite', downloadUrl: file('story-kite.epub') } });
  await phone.sees('1/1', 15_000);
  const page = [...phone.pages.values()].at(-1);
  // Runs inside the web page, so `document` is the one that holds the book.
  const ring = await page.evaluate(() => getComputedStyle(document.activeElement!).outlineStyle);
  expect(ring, 'the frame around the book, which has the focus').toBe('none');
});
