/*
 * Pins down the results of the shared helpers with small inputs and exact values, from cloud
 * records and time keys to lists, schedules and summaries. Some helpers of `docUtils` are checked
 * beside those of the same name, because the two give different results and must not be swapped.
 * The clock stands still at `now` in all tests, so results that depend on the current time can be
 * written out. Months in `new Date` count from 0: 0 is January and 4 is May.
 */
import type { Fields } from '@/platform/cloud/types';
import { readInPhnomPenh } from '../dates';
import * as docUtils from '../docUtils';
import {
  campusObj,
  convertMonthNameToKey,
  createUniqueKey,
  dateKeyToDate,
  fileSize,
  fromDateKeyToDate,
  fromNow,
  generate_trx_id,
  getDatesKeyBetweenDates,
  getDateTimeHM,
  getTimePolicy,
  groupBy,
  groupByData,
  orderByAsc,
  orderByDesc,
  pageKey,
  pageKeyMS,
  pushObjArray,
  pushStringArray,
  pushToArray,
  pushToObject,
  schoolDayKey,
  sessionObj,
  shuffleAnswer,
  shuffleArray,
  shuffleData,
  sortArrayDay,
  sortSchedule,
  splitExtension,
  enrolledStudentObj,
  sum,
  sumSkills,
  timestampToDate,
  toDateFromCalendar,
  toDateKey,
  toMonthKey,
  toNumber,
  updateObjArray,
  userObj,
} from '.';

/**
 * The 123 milliseconds matter: they show whether a helper cuts a time down to whole seconds.
 */
const now = new Date(2026, 0, 21, 14, 30, 5, 123); // a Wednesday

// `pageKey()` without a date, `convertMonthNameToKey`, `fromNow` and `timestampToDate(null)` all
// depend on the current time.
beforeEach(() => {
  jest.useFakeTimers({ now });
});
afterEach(() => {
  jest.useRealTimers();
});

describe('records of the cloud', () => {
  // Shared by the tests below, since the one on identity needs the very same `fields` object more
  // than once.
  const found = { id: 'n1', fields: { name: 'News' } };
  const answer = { documents: [found, { id: 'n2', fields: { id: 'own', name: 'Own id' } }], fromCache: false };

  test('hold the document id, unless a field of that name wins', () => {
    expect(pushToArray<Fields>(answer)).toEqual([
      { id: 'n1', name: 'News' },
      { id: 'own', name: 'Own id' },
    ]);
    // The variant of `docUtils` adds no document id: the first record has none, and the second has
    // an id because it is one of its fields.
    expect(docUtils.pushToArray<Fields>(answer)).toEqual([{ name: 'News' }, { id: 'own', name: 'Own id' }]);
  });

  // What counts is the identity of `fields`, not the wrapper around it or its content. A new
  // answer with the same `fields` gives the same record, while an equal copy of the fields gives a
  // new one.
  test('are the same objects until their document changes', () => {
    const [record] = pushToArray<Fields>(answer);
    expect(pushToArray<Fields>({ documents: [found], fromCache: true })[0]).toBe(record);
    expect(pushToObject({ ...found, fromCache: false })).toBe(record);
    expect(pushToObject({ id: 'n1', fields: { name: 'News' }, fromCache: false })).not.toBe(record);
  });

  test('are null for a missing document', () => {
    const missing = { id: 'n3', fields: null, fromCache: false };
    expect([pushToObject(missing), docUtils.pushToObject(missing)]).toEqual([null, null]);
  });
});

test('time keys are the digits of a time', () => {
  const date = new Date(2024, 0, 15, 9, 5, 7);
  expect(pageKey(date)).toBe(20240115090507);
  expect([toDateKey(date), schoolDayKey(date)]).toEqual([20240115, 20240115]);
  expect(readInPhnomPenh('20240115090507')).toEqual(date);
  expect(toMonthKey(date)).toBe(202401);
  expect(getDateTimeHM(date)).toBe(202401150905);
  expect(pageKey()).toBe(20260121143005);
  // Compared as text, because 18 digits lie beyond 2^53, up to which a number holds all integers
  // exactly.
  expect(String(pageKeyMS(new Date(2026, 0, 5, 14, 30, 0, 123)))).toBe('202601051430001200');
  // The year comes from the clock, here 2026. An unknown month gives NaN.
  expect([convertMonthNameToKey('March'), convertMonthNameToKey('Mars')]).toEqual([202603, NaN]);
  // The two helpers differ for a text that is no date: one gives NaN, the other 0.
  expect([pageKey('nonsense'), getDateTimeHM('nonsense')]).toEqual([NaN, 0]);
});

test('keys and calendar texts read as local midnight', () => {
  const midnight = new Date(2024, 0, 31);
  expect(fromDateKeyToDate(20240131)).toEqual(midnight);
  expect(toDateFromCalendar('2024-01-31')).toEqual(midnight);
  expect(dateKeyToDate(20240131)).toBe(midnight.getTime());
  // A `Date` keeps its time of day; a key stands for midnight.
  expect(dateKeyToDate(now)).toBe(now.getTime());
  // Same name, other result: this one gives a text to show, not milliseconds.
  expect(docUtils.dateKeyToDate(20240131)).toBe('31/01/2024');
  // February 31 is refused. It must not roll over to March 2, as `new Date(2024, 1, 31)` would.
  expect(fromDateKeyToDate(20240231).getTime()).toBeNaN();
});

// Calendar days count, not spans of 24 hours: the first case lasts 47 hours and still touches
// three days. If the dates are reversed, the key of the last day is what remains.
test.each([
  ['two and a half days', new Date(2024, 0, 29, 10), new Date(2024, 0, 31, 9), [20240129, 20240130, 20240131]],
  ['a single day', new Date(2024, 0, 29, 10), new Date(2024, 0, 29, 11), [20240129]],
  ['a last day before the first', new Date(2024, 0, 29), new Date(2024, 0, 20), [20240120]],
])('the days between dates: %s', (_, from, to, keys) => {
  expect(getDatesKeyBetweenDates(from, to)).toEqual(keys);
});

// Within today the distance is told, and beyond it the calendar day decides: 12:04 AM is less than
// ten hours away but already tomorrow. Six days ahead still gets a weekday, seven gets a date, and
// so does the day before yesterday. In Khmer, weekdays, months and hours stay English.
test.each([
  [new Date(2026, 0, 21, 14, 25), '5 minutes ago', '5 minutes ago'],
  [new Date(2026, 0, 21, 16, 30, 6), 'in 2 hours', 'in 2 hours'],
  [new Date(2026, 0, 20, 15, 4), 'Yesterday at 3:04 PM', 'ម្សិលមិញ នៅ 3:04 PM'],
  [new Date(2026, 0, 22, 0, 4), 'Tomorrow at 12:04 AM', 'ថ្ងៃស្អែក នៅ 12:04 AM'],
  [new Date(2026, 0, 27, 23, 59), 'Tuesday at 11:59 PM', 'Tuesday នៅ 11:59 PM'],
  [new Date(2026, 0, 28, 0, 1), 'Jan 28 at 12:01 AM', 'Jan 28 នៅ 12:01 AM'],
  [new Date(2026, 0, 19, 9, 0), 'Jan 19 at 9:00 AM', 'Jan 19 នៅ 9:00 AM'],
])('how long ago: %s', (date, english, khmer) => {
  expect([fromNow(date), fromNow(date, true)]).toEqual([english, khmer]);
});

test('timestamps count in whole seconds, in whichever form they were kept', () => {
  const second = new Date(2026, 0, 21, 14, 30, 5);
  expect(timestampToDate(now)).toEqual(second);
  expect(timestampToDate(now.toISOString())).toEqual(second);
  expect(timestampToDate({ seconds: second.getTime() / 1000 })).toEqual(second);
  // Without a timestamp the current time is returned, milliseconds included.
  expect(timestampToDate(null)).toEqual(now);
  expect(docUtils.toCambodiaTime(new Date('2026-01-21T07:05:00Z'))).toBe('1/21/2026 2:05 PM');
});

describe('lists', () => {
  // Made for the edge cases: `a` has no order, `d` has no time, `c` and `d` share order 2, and 10
  // would come before 2 if compared as text.
  const lessons = [
    { key: 'c', order: 2, time: { start: '09:00' } },
    { key: 'a', time: { start: '08:00' } },
    { key: 'b', order: 10, time: { start: '10:00' } },
    { key: 'd', order: 2 },
  ];
  const keys = (list: readonly { key: string }[]) => list.map(({ key }) => key).join('');

  test('are ordered by a field, also inside another, and keep those without it last', () => {
    expect(keys(orderByAsc(lessons, 'order'))).toBe('cdba');
    // Descending is not the reverse of ascending: `c` stays before `d`, as equal entries keep
    // their order, and `a` is still last.
    expect(keys(orderByDesc(lessons, 'order'))).toBe('bcda');
    expect(keys(orderByAsc(lessons, 'time.start'))).toBe('acbd');
    // `d` is dropped because `c` already has order 2. A missing order counts as a value of its
    // own, so `a` stays.
    expect(keys(groupBy(lessons, 'order', 'key'))).toBe('abc');
    expect(orderByAsc(null, 'key')).toEqual([]);
  });

  test('are grouped by a value, whole numbers first and ascending', () => {
    const days = ['friday', 20260131, 'monday', 20260130, 'friday'].map((day, order) => ({ day, order }));
    // The date keys are numbers again here, since the value is read from the first entry of the
    // group and not from the property name, which is a text.
    expect(groupByData(days, 'day').map(({ day, data }) => [day, data.length])).toEqual([
      [20260130, 1],
      [20260131, 1],
      ['friday', 2],
      ['monday', 1],
    ]);
  });

  test('take an entry in place of those with its key', () => {
    // Key 1 occurs twice to tell the two helpers apart: `pushObjArray` removes both and appends
    // the entry, `updateObjArray` replaces the first and leaves the second.
    const list = [{ key: 1, text: 'a' }, { key: 2 }, { key: 1 }];
    const entry = { key: 1, text: 'new' };
    expect(pushObjArray(list, entry)).toEqual([{ key: 2 }, entry]);
    expect(updateObjArray(list, entry)).toEqual([entry, { key: 2 }, { key: 1 }]);
    expect(updateObjArray(list, { key: 3 })).toHaveLength(4);
    expect([pushObjArray(null, entry), updateObjArray(undefined, entry)]).toEqual([[entry], [entry]]);
    expect(pushStringArray(['a', 'b'], 'a')).toEqual(['b', 'a']);
    expect(pushStringArray(['a', 'b'], 'c')).toEqual(['a', 'b', 'c']);
  });

  test('are summed over what is a number', () => {
    expect([12, '12', 'abc', '', null, undefined].map(toNumber)).toEqual([12, 12, 0, 0, 0, 0]);
    // 2 + 0 + 10 + 2: the missing order adds nothing.
    expect(sum(lessons, 'order')).toBe(14);
    const skills = (key: string, totalSkillCorrect: number) => ({ skills: [{ key, totalSkillCorrect }] });
    // Grammar is (50 + 100) / 2, as the result without skills is not counted in the divisor.
    // Skills that nobody has give 0 instead of NaN.
    expect(sumSkills([skills('grammar', 50), skills('grammar', 100), {}])).toEqual([
      { key: 'vocabulary', totalCorrectBySkill: 0 },
      { key: 'grammar', totalCorrectBySkill: 75 },
      { key: 'reading', totalCorrectBySkill: 0 },
      { key: 'listening', totalCorrectBySkill: 0 },
      { key: 'speaking', totalCorrectBySkill: 0 },
    ]);
  });

  test('are shuffled without a change to the records that hold them', () => {
    // With 50 entries, a shuffle that happens to leave the order as it was is practically
    // impossible. A short list would make this test fail now and then.
    const options = Array.from({ length: 50 }, (_, index) => index);
    const shuffled = shuffleArray(options);
    expect(shuffled).not.toEqual(options);
    // Sorted again, the list shows that no entry was lost or doubled.
    expect(shuffled.toSorted((a, b) => a - b)).toEqual(options);

    const exam = { name: 'Exam', questions: [{ key: 1, options }, { key: 2 }] };
    const [first, second] = shuffleData(exam, 'questions', 'options')?.questions ?? [];
    expect(first?.options).not.toEqual(options);
    expect(second).toEqual({ key: 2 });
    // The exam still holds its own array in its old order; the shuffled options are in a copy.
    expect(exam.questions[0]?.options).toBe(options);
    expect(shuffleAnswer(null, 'key')).toBeUndefined();
  });
});

test('weekdays run from Monday, behind what is none', () => {
  // Spaces around a name are ignored, but capitals are not: `Friday` counts as no weekday and
  // therefore goes first.
  expect(sortArrayDay(['sunday', 'monday', 'Friday', ' tuesday'])).toEqual(['Friday', 'monday', ' tuesday', 'sunday']);
});

test('a schedule shows the latest first hour first, then the weekdays in order', () => {
  const entry = (date: string, start: string) => ({ date, time: { start } });
  const entries = [
    entry('friday', '08:00'),
    entry('monday', '10:00'),
    entry('monday', '08:00'),
    entry('sunday', '13:00'),
  ];
  // Sunday leads with 13:00. Monday and Friday both begin at 08:00, so the weekday decides. Inside
  // Monday the hours ascend.
  expect(sortSchedule(groupByData(entries, 'date'), 'date', 'time.start')).toEqual([
    { date: 'sunday', data: [entries[3]] },
    { date: 'monday', data: [entries[2], entries[1]] },
    { date: 'friday', data: [entries[0]] },
  ]);
});

// Above 900 the next unit is used: 901 / 1024 is 0.88. GB is the largest unit, so 5 * 1024 GB are
// not shown as TB.
test.each([
  [0, null],
  [undefined, null],
  [900, '900 Bytes'],
  [901, '0.88 KB'],
  ['1536', '1.5 KB'],
  [5 * 1024 ** 4, '5120 GB'],
])('a file of %s bytes', (bytes, text) => {
  expect(fileSize(bytes)).toBe(text);
});

// The upper limits 12 and 17.3 still belong to their part of the day. Hour 1 falls into the last
// part, because the first begins above 1.
test.each([
  [1, 17, 24],
  [12, 0, 12],
  [17.3, 12, 17],
  [17.31, 17, 24],
])('hour %s counts from %s to %s', (hour, fromHour, toHour) => {
  expect(getTimePolicy(hour)).toEqual({ fromHour, toHour });
});

test('registrations get their ids from counter, name and birthday', () => {
  expect(generate_trx_id({ serial_number: 41 })).toBe('S42');
  const midnight = new Date(2010, 4, 17).getTime();
  // Capitals make no difference to the key, and the birthday goes in as the milliseconds of its
  // local midnight.
  expect(createUniqueKey('Dara', 'SOK', '2010-05-17', 'Male')).toBe(`darasok${midnight}male`);
  // A name without a dot is taken as the extension as a whole.
  expect([splitExtension('a.b.pdf'), splitExtension('book'), splitExtension('')]).toEqual(['.pdf', '.book', '']);
});

test('summaries hold null for what is missing', () => {
  const campus = { key: 'c1', name: 'Jasmine', khName: '', address: 'left out' };
  // An empty text becomes null as well, and fields outside the summary, such as the address, are
  // dropped.
  expect(campusObj(campus)).toEqual({ key: 'c1', name: 'Jasmine', khName: null });
  expect(userObj({ key: 'u1', campus, role: 'Cashier' })).toEqual({
    key: 'u1',
    campus: { key: 'c1', name: 'Jasmine', khName: null },
    name: null,
    displayName: null,
    email: null,
    role: 'Cashier',
  });
  // The `id` of the summary is taken from `StudentId`, not from the key.
  expect(enrolledStudentObj({ key: 's1', StudentId: '1001' })).toMatchObject({
    key: 's1',
    id: '1001',
    program_academic: null,
  });
  expect([userObj(null), campusObj(''), sessionObj(undefined)]).toEqual([null, null, null]);
});
