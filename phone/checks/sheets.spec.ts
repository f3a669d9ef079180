import { expect, test } from '../kit';
import { enter, openClass } from '../people';

test('Back closes an open sheet before the page', async ({ startPhone }) => {
  const phone = await startPhone();
  await enter(phone, 'STUDENT', '1009');
  phone.open('ASSIGNMENT_DETAIL', { data: { key: 'x', name: 'School trip' }, type: 'CLASSWORK' });
  await phone.tap('Your Work');
  await phone.sees('before the deadline');
  await phone.back();
  await expect.poll(() => phone.reads()).not.toContain('before the deadline');
  expect(phone.reads()).toContain('Your Work');
});

test('the calendar for a day that work is due has seven days in a row', async ({ startPhone }) => {
  const phone = await startPhone();
  await enter(phone, 'STUDENT', '1004');
  phone.open('SELECT_DUE_DATE', { selectDateHandler() {} });
  await phone.sees('Sat');
  const [sunday, saturday] = ['Sun', 'Sat'].map((day) => phone.find(day, { last: false }).layout.pageY);
  expect(saturday).toBe(sunday);
});

test('the last choice of a sheet lies above the buttons of the system', async ({ startPhone }) => {
  const phone = await startPhone({ insets: { top: 40, right: 0, bottom: 48, left: 0 } });
  await enter(phone, 'STUDENT', '1005');
  await openClass(phone, 'អក្សរសាស្ត្រខ្មែរ');
  await phone.tap('Classwork');
  await phone.tap(/A morning in/);
  await phone.sees('Introduction');
  await phone.tap('កិច្ចការផ្ទះ');
  await phone.tap('Start');
  await phone.sees('Answer ...');
  await phone.tap('Attach file');
  const lowest = () => {
    const { layout } = phone.find('Cancel');
    return layout.pageY + layout.height;
  };
  await expect.poll(lowest).toBeLessThanOrEqual(phone.window.height - 48);
});
