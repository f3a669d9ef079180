/*
 * Checks how sheets and pages lie over each other and where their contents end. What is covered
 * drops out of `reads`, so a text that goes and comes back tells which layer is in front.
 */
import { expect, test } from '../kit';
import { beginEssay, enter } from '../people';

test('Back closes what was opened last: a picture, then the sheet, then the page', async ({ start, file }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1009');
  await phone.open('ASSIGNMENT_DETAIL', { data: { key: 'x', name: 'School trip' }, type: 'CLASSWORK' });
  await phone.tap('Your Work');
  await phone.sees('before the deadline');
  await phone.open('VIEW_BIG_IMAGE', { data: [{ downloadUrl: file('photo-library.jpg') }] });
  // The picture only hides the sheet, which is there again after the first Back.
  await expect.poll(() => phone.reads()).not.toContain('before the deadline');
  await phone.back();
  await phone.sees('before the deadline');
  await phone.back();
  await expect.poll(() => phone.reads()).not.toContain('before the deadline');
  // The second Back may close the sheet only, so the page under it must still be readable.
  expect(phone.reads()).toContain('Your Work');
  await phone.back();
  await expect.poll(() => phone.reads()).not.toContain('Your Work');
});

test('the calendar for a day that work is due has seven days in a row', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1004');
  await phone.open('SELECT_DUE_DATE', {});
  await phone.sees('Sat');
  // Were the week broken into two rows, Saturday would end lower than Sunday.
  expect(phone.bottomOf('Sat')).toBe(phone.bottomOf('Sun'));
});

test('the last choice of a sheet lies above the buttons of the system', async ({ start }) => {
  const phone = await start();
  await enter(phone, 'STUDENT', '1005');
  await beginEssay(phone);
  await phone.tap('Attach file');
  await expect.poll(() => phone.bottomOf('Cancel')).toBeLessThanOrEqual(phone.window.height - phone.insets.bottom);
});
