/*
 * Checks the formatters of this folder, mostly with tables in which a row pairs an input with the
 * result expected for it. The tests of dates, exams and attendance share one fixed `date`, built
 * by the clock of the device, while the hours in Phnom Penh start from UTC texts. Only the
 * calendar test replaces the current time. The dialer test reads the opened links from memory.
 */
import { openedLinks } from '@/platform/links/memory';
import {
  callNumber,
  dayAndMonth,
  daysObjToArray,
  formatBandScore,
  formatMoney,
  formatPhoneNumber,
  fromDateToDateCustomHours,
  getDaysSchedule,
  getExamDuration,
  getExpiredAttendance,
  getExpiredFromDurationAndDate,
  getExpiredInHourMinute,
  getHourMinute,
  getKhmerDay,
  getKhmerDayAndStringDay,
  getKhmerMonth,
  getSectionTime,
  htmlToString,
  matchStr,
  mobileValidate,
  nFormatter,
  numToStr,
  studentObj,
  toCalendar,
  textIn,
  toCapitalize,
  toDateKh_V,
  toDayTime,
  toDueDateKhTime,
  toDueDateTime,
  toHour,
  toHourMM,
  toHourV2,
  toMidDate,
  toMidDate_NEW,
  toMidDate_noTime,
  toMidDateTime,
  toMidDateTimeShort,
  toMonthDay,
  toNumberOrNaN,
  upperFirst,
  validFile,
} from '.';
import { slowdown } from '../testKit';

const date = new Date(2024, 2, 5, 14, 7);

// `toDueDateTime` first turns the moment into the day at school, so its row needs a device clock
// at most nine hours behind Phnom Penh: 14:07 is then 23:07 at school, while ten hours would make
// it 00:07 on 6 March.
test.each([
  ['05/03/2024', toMidDate],
  ['March 5th 2024', toMidDate_NEW],
  ['Tuesday, 5 March 2024 2:07 pm', toMidDateTime],
  ['05,March 2024 2:07 pm', toMidDateTimeShort],
  ['Tuesday, 5 March 2024', toMidDate_noTime],
  ['14:07 pm', toHour],
  ['14:07 PM', toHourV2],
  ['Mar 5th', toMonthDay],
  ['Tue, 2PM', toDayTime],
  ['March 5, 2024', toDueDateTime],
  ['5 មីនា 2024', toDueDateKhTime],
  ['05-មីនា-2024', toDateKh_V],
])('a date reads %s', (text, format) => {
  expect(format(date)).toBe(text);
  // dayjs makes an invalid date of this text, for which `formatDate` gives an empty text instead
  // of "Invalid Date".
  expect(format('no date')).toBe('');
});

test('a date beside today is named after it', () => {
  jest.useFakeTimers({ now: new Date(2024, 2, 6, 9) });
  expect(toCalendar(date)).toBe('Yesterday at 2:07 PM');
  // More than a week away, the date is written with the month first: this is 1 February, not 2
  // January.
  expect(toCalendar(new Date(2024, 1, 1))).toBe('02/01/2024');
  jest.useRealTimers();
});

test('months beside a day have their own Khmer spelling', () => {
  expect([getKhmerMonth('MARCH'), getKhmerMonth('June'), getKhmerMonth('Mars')]).toEqual(['មិនា', ' មិថុនា', '']);
  expect([dayAndMonth(date, false), dayAndMonth(date, true)]).toEqual(['5 March', 'ថ្ងៃទី 5 មិនា']);
});

// 17:30 UTC is 00:30 at school, which is read as 0.30 and so becomes 0.3. The digits behind the
// point are minutes, not a fraction of an hour.
test.each([
  ['2024-03-05T17:30:00Z', 0.3],
  ['2024-03-05T01:05:00Z', 8.05],
  ['2024-03-05T10:30:00Z', 17.3],
])('%s is hour %s in Phnom Penh', (time, hour) => {
  expect(toHourMM(time)).toBe(hour);
});

test('an exam is open between two times of its day', () => {
  expect(fromDateToDateCustomHours(date, '07:30 am', '1:00 PM')).toEqual({
    formDate: new Date(2024, 2, 5, 7, 30),
    toDate: new Date(2024, 2, 5, 13),
  });
  // Hour 12 first becomes 0, and PM then adds 12, so these are the minutes 15 and 735 of the day.
  expect(fromDateToDateCustomHours(date, '12:15 AM', '12:15 PM')).toEqual({
    formDate: new Date(2024, 2, 5, 0, 15),
    toDate: new Date(2024, 2, 5, 12, 15),
  });
  expect([getExamDuration('07:30 AM', '1:00 pm'), getExamDuration('1:00 PM', '7:30 AM')]).toEqual([330, -330]);
  const end = new Date(2024, 2, 5, 15);
  expect(getExpiredFromDurationAndDate(date, 50, end)).toEqual(new Date(2024, 2, 5, 14, 57));
  expect(getExpiredFromDurationAndDate(date, 60, end)).toEqual(end);
});

test('attendance closes after half an hour unless minutes are set', () => {
  // 0 counts as not set, so the usual 30 minutes apply.
  expect(getExpiredAttendance(date, 0)).toEqual(new Date(2024, 2, 5, 14, 37));
  expect(getExpiredAttendance(date, 10)).toEqual(new Date(2024, 2, 5, 14, 17));
  // The key is turned into a text before it is parsed, because dayjs would take a number as
  // milliseconds since 1970.
  expect([getHourMinute(date), getExpiredInHourMinute(202403051407)]).toEqual([202403051407, '02:07']);
});

test('the days of a class', () => {
  // Only a real `true` counts as set, so the truthy text for Tuesday is left out of both results
  // below.
  const days = { friday: true, monday: true, sunday: false, tuesday: 'yes' as unknown as boolean };
  expect(daysObjToArray(days)).toEqual(['monday', 'friday']);
  expect(getDaysSchedule(days)).toBe('Friday / Monday');
  expect([getDaysSchedule({ Monday: true }), getDaysSchedule({})]).toEqual(['Wednesday', '']);
  expect(getKhmerDay(['Monday', 'Friday'])).toBe('ច័ន្ទ / សុក្រ');
  expect(getKhmerDayAndStringDay('Monday', false)).toBe('Monday');

  const session = { firstSession: 'Monday', fromHours: '7:00', toHours: '8:00' };
  const second = { secondSession: 'Friday', secondarySession: { fromHours: '9:00', toHours: '10:00' } };
  expect(getSectionTime(session, false)).toBe('Monday from 7:00 to 8:00 ');
  expect(getSectionTime({ ...session, ...second }, true)).toBe('ថ្ងៃច័ន្ទ ពីម៉ោង 7:00 ទៅ 8:00  និង ថ្ងៃFriday 9:00 ទៅ 10:00 ');
});

test.each([
  [1234.5, '1,234.50'],
  [-1234567.891, '-1,234,567.89'],
  [999.999, '1,000.00'],
  [-0.001, '-0.00'],
  ['12.5', '12.50'],
  ['abc', '0.00'],
  [undefined, '0.00'],
])('%s is the money %s', (amount, text) => {
  expect(formatMoney(amount)).toBe(text);
});

test('money in other marks and places', () => {
  expect(formatMoney(1234567.5, 0)).toBe('1,234,568');
  expect(formatMoney(1234.5, 1, ',', '.')).toBe('1.234,5');
  expect([65, 72, 70].map(formatBandScore)).toEqual(['58.5', '64.5', '63.0']);
});

// Negative numbers are not shortened, and a missing one gives the number 0 instead of a text,
// which `toBe` tells apart.
test.each([
  [1234, '1.2k'],
  [1000, '1k'],
  [999, '999'],
  [1e6, '1M'],
  [-1234, '-1234'],
  [undefined, 0],
])('%s in short is %s', (number, text) => {
  expect(nFormatter(number)).toBe(text);
});

test('numbers as words and words as numbers', () => {
  expect([0, 12, 20, 21, 82, 99].map(numToStr)).toEqual([
    'zeroth',
    'twelfth',
    'twentieth',
    'twenty-first',
    'eighty-second',
    'ninety-ninth',
  ]);
  expect(['abc', '', '12'].map(toNumberOrNaN)).toEqual([NaN, 0, 12]);
});

test.each([
  ['85512345678', '+855(12) 345-678'],
  ['12345678', '(12) 345-678'],
  ['012 345 678', '(012) 345-678'],
  ['0123456789', '(123) 456-789'],
  ['1234567', ''],
])('the phone number %s is written %s', (number, text) => {
  expect(formatPhoneNumber(number)).toBe(text);
});

test('a phone number has eight or nine digits behind a 0 that may be missing', () => {
  // The second and fourth both have ten digits, but only the second starts with a 0 that is left
  // out of the count.
  const numbers = ['012345678', '0123456789', '12345678', '1234567890', '1234567'];
  expect(numbers.map(mobileValidate)).toEqual([true, true, true, false, false]);
});

// A phone number held as a number can't keep its leading 0, so the last row expects it to be put
// back.
test.each([
  ['012777888', '012777888'],
  ['+855 23 880 880', '+855 23 880 880'],
  ['119', '119'],
  [12777888 as never, '012777888'],
])('calling %j opens the dialer with %s', async (number, called) => {
  await callNumber(number);
  expect(openedLinks.at(-1)).toBe(`tel:${called}`);
});

test('texts', () => {
  expect([toCapitalize(' ab '), toCapitalize('')]).toEqual(['AB', null]);
  expect(upperFirst(' khmer')).toBe('Khmer');
  expect([matchStr('a-Z_9'), matchStr(''), matchStr('a b')]).toEqual([true, true, false]);
  expect([validFile('x FILES://a'), validFile('https://a'), validFile(null)]).toEqual([true, false, false]);
  expect(studentObj({ key: 's1', dob: date })).toMatchObject({ dob: date, program_academic: null });
});

// An entity is decoded just once, so the doubly escaped ampersand keeps one escape. Decimal 6016
// and hexadecimal 1780 are the same letter. Hexadecimal 110000 lies beyond the last code point of
// Unicode, 10FFFF, and leaves nothing, while an unknown name stays as written.
test.each([
  ['<p>Read <b>chapter&nbsp;1</b></p>\n<p>Then rest.</p>', 'Read chapter\u00a01\nThen rest.'],
  ['One<br>Two<br/><BR />Three', 'One\nTwo\nThree'],
  ['<ul><li>Pen</li><li><p>Paper</p></li></ul>', '• Pen\n• Paper'],
  ['<table><tr><td>A</td><td>B</td></tr><tr><td>C</td></tr></table>', 'A B\nC'],
  ['<style>p { color: red }</style><!-- <p>no</p> --><script>alert("<p>")</script>Yes', 'Yes'],
  ['<span data-value="x > 2">formula</span>', 'formula'],
  ['&lt;b&gt; &amp;amp; &#6016;&#x1780; caf&eacute; &nosuch; &#x110000;', '<b> &amp; កក café &nosuch;'],
  ['3 < 5 and 5 > 3', '3 < 5 and 5 > 3'],
  ['Cut <a href="https://school.exam', 'Cut'],
  ['ថ្ងៃ\u200bនេះ', 'ថ្ងៃ\u200bនេះ'],
  [undefined, ''],
])('the text of %j', (html, text) => {
  expect(htmlToString(html)).toBe(text);
});

// Many of these pieces open something that is never closed. A pattern that searched to the end of
// the text from each of them would need about four times as long for twice the length.
test.each(['<!--', '<script>', '<a "', "<a '", '<p ', '&#', ' <li> ', '\n '])(
  '%j again and again does not hold up the app',
  (piece) => {
    expect(slowdown(htmlToString, (length) => piece.repeat(length))).toBeLessThan(3);
  },
);

test.each([
  [{ name: 'Maths', khName: 'គណិត' }, 'Maths', 'គណិត'],
  // Here the plain name is the Khmer one.
  [{ name: 'គណិត', name_en: 'Maths' }, 'Maths', 'គណិត'],
  [{ name: 'Maths', khName: '' }, 'Maths', 'Maths'],
  [{ khmer_text: 'ប្រុស' }, 'ប្រុស', 'ប្រុស'],
  [null, '', ''],
])('%j is %j in English and %j in Khmer', (record, english, khmer) => {
  expect([textIn('en', record), textIn('kh', record)]).toEqual([english, khmer]);
});
