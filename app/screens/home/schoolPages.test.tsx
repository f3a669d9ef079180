/*
 * Tests the school pages of the home tab against the in-memory cloud, links and web pages.
 * `beforeEach` starts the school over and puts one record for each kind of page; some tests then
 * put others, partly at the same paths, before they open a screen. What a user sees is read from
 * the screen, and what leaves it from `openedLinks` and `openPages`.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import {
  appCampusRef,
  appEventRef,
  appNewsRef,
  appPartnerRef,
  appSemesterRef,
  appVideoRef,
  holidayRef,
} from '@/foundation/refs/cloudRefs';
import { cloud, CloudError, school } from '@/platform/cloud/memory';
import { openedLinks } from '@/platform/links/memory';
import { openPages } from '@/platform/webPage/memory';
import { put } from '@/stores/testKit';
import { open } from '../testKit';
import HolidayScreen from './calendar/HolidayScreen';
import SemesterScreen from './calendar/SemesterScreen';
import ListCampusScreen from './campuses/ListCampusScreen';
import ViewCampusScreen from './campuses/ViewCampusScreen';
import EventScreen from './events/EventScreen';
import ListNewsScreen from './news/ListNewsScreen';
import PartnerScreen from './partners/PartnerScreen';

/**
 * `phone` holds two numbers with a slash between them. Its spaces matter, since the dialling test
 * below compares the links character by character.
 */
const campus = {
  key: 'north',
  name: 'North Campus',
  khName: 'សាខាខាងជើង',
  order: 1,
  isProvince: true,
  phone: '023 000 012 / 012 000 300',
  latitude: 11.55,
  longitude: 104.92,
};

beforeEach(async () => {
  school.startOver({});
  // The semester is one document, addressed by its own `$ref`, with the year inside it. The others
  // are documents in a collection, addressed by the collection and a key.
  await put({
    [`${holidayRef().collection}/h`]: {
      key: 'h',
      name: 'Founding Day',
      from_date_key: 20270107,
      to_date_key: 20270107,
    },
    [appSemesterRef().$ref]: { year: { key: 'y', name: '12th School Year', startDateKey: 20260824 } },
    [`${appEventRef().collection}/e`]: { key: 'e', page_key: 1, name: 'Science Fair' },
    [`${appPartnerRef().collection}/p`]: { key: 'p', page_key: 1, name: 'Green Mango Garden' },
    [`${appCampusRef().collection}/c`]: campus,
    [`${appNewsRef().collection}/n`]: { key: 'n', page_key: 1, name: 'Soup day' },
    [`${appVideoRef().collection}/v`]: { key: 'v', page_key: 1, name: 'A balloon' },
  });
});

/**
 * The name of the case, the screen, and a text that proves its record has arrived. The texts
 * repeat those put in `beforeEach`, so both have to change together.
 */
const pages: [string, ComponentType, string][] = [
  ['holidays', HolidayScreen, 'Founding Day'],
  ['year and term', SemesterScreen, '12th School Year'],
  ['events', EventScreen, 'Science Fair'],
  ['partners', PartnerScreen, 'Green Mango Garden'],
  ['campuses', ListCampusScreen, 'North Campus'],
  ['news', ListNewsScreen, 'Soup day'],
];

// The reads fail, the message appears, and the button then reads again with the real functions.
// The mocks must be restored before the press, or the second attempt would fail as well.
test.each(pages)('%s that could not be read are asked for again', async (_what, Screen, text) => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Both ways of reading fail, so one test serves screens that use either of them.
  const failing = [
    jest.spyOn(cloud, 'find').mockRejectedValue(new CloudError('denied')),
    jest.spyOn(cloud, 'get').mockRejectedValue(new CloudError('denied')),
  ];
  await open(Screen, { type: 'news' });
  await screen.findByText('Something went wrong.');
  failing.forEach((call) => call.mockRestore());
  await fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  // Partners are only shown by their logos.
  await waitFor(() => expect([...screen.queryAllByText(text), ...screen.queryAllByLabelText(text)]).not.toEqual([]));
});

test('an event that is over leaves a note in its place', async () => {
  // `minutes` counts from now: -1 is an event that ended a minute ago, 1 is one that ends in a
  // minute.
  const event = (key: string, page_key: number, minutes: number) => ({
    [`${appEventRef().collection}/${key}`]: {
      key,
      page_key,
      name: `Event ${key}`,
      to_date: new Date(Date.now() + minutes * 60_000),
    },
  });
  // Two events are over and `f` is not, so two notes and one name are expected. By `page_key`, `f`
  // stands between the other two in either direction. `e` reuses the path from `beforeEach`, so
  // there is no fourth event.
  await put({ ...event('e', 3, -1), ...event('f', 2, 1), ...event('g', 1, -1) });
  await open(EventScreen);
  // The wait comes first because a missing `Event e` would prove nothing before the list is drawn.
  await screen.findByText('Event f');
  expect(screen.getAllByText('This event is empty')).toHaveLength(2);
  expect(screen.queryByText('Event e')).toBeNull();
});

test.each([
  ['news', ['Soup day']],
  ['video', ['A balloon']],
  ['', ['Soup day', 'A balloon']],
])('“%s” news are %j', async (type, expected) => {
  await open(ListNewsScreen, { type });
  await screen.findByText(expected[0] ?? '');
  // Filters in a fixed order, so the comparison does not depend on the order on the screen. It
  // also catches a row too many: if “A balloon” showed up for `news`, there would be two texts
  // instead of one.
  const shown = ['Soup day', 'A balloon'].filter((text) => screen.queryByText(text));
  expect(shown).toEqual(expected);
});

test('a campus: its numbers are dialled as they are stored, and it is on the map', async () => {
  await open(ViewCampusScreen, { data: campus });
  // These are the texts as shown, which differ from the links: the first number reads `023000 012`
  // but is dialled as `023 000 012`. The order of the presses is the order of the links expected
  // below.
  for (const name of [/^023000 012/, '012 000 300', /Google Map/]) {
    await fireEvent.press(screen.getByText(name));
  }
  // Only the last three links count, so any opened earlier do not matter. The second number keeps
  // the space that followed the slash.
  expect(openedLinks.slice(-3)).toEqual([
    'tel:023 000 012',
    'tel: 012 000 300',
    'https://maps.google.com/?q=11.55,104.92',
  ]);
  // The map is the web page registered as `Location`; its marker has the latitude first, like the
  // link.
  expect(openPages.get('Location')?.source).toMatchObject({
    uri: expect.stringContaining('marker=11.55,104.92'),
  });
});

// A number cannot keep a leading zero, so 23000012 is shown as it is and dialled with a 0 in
// front.
test('a campus whose phone number is stored as a number can be called', async () => {
  await open(ViewCampusScreen, { data: { key: 'new', name: 'New Campus', phone: 23000012 } });
  await fireEvent.press(screen.getByText('23000012'));
  expect(openedLinks.at(-1)).toBe('tel:023000012');
});

test('a campus without a position has no map, one without a Khmer name no title in Khmer', async () => {
  // In Khmer, a campus with only `name` must not fall back to it. The null latitude is what leaves
  // out the map.
  await open(ViewCampusScreen, { data: { key: 'new', name: 'New Campus', latitude: null } }, 'kh');
  expect(screen.queryByText('New Campus')).toBeNull();
  expect(screen.queryByText(/Google Map/)).toBeNull();
});

test('a holiday is on its day, also where the time of midnight at school is still the day before', async () => {
  // Months count from 0, so this is 13 April 2027 at 19:00, while the day keys say the 14th. The
  // page has to take the day from the keys, as the dates alone would give the 13th.
  const evening = new Date(2027, 3, 13, 19);
  const days = { from_date_key: 20270414, to_date_key: 20270414, from_date: evening, to_date: evening };
  await put({ [`${holidayRef().collection}/h`]: { key: 'h', name: 'New Year', ...days } });
  await open(HolidayScreen);
  expect(await screen.findByText('14 April')).toBeTruthy();
});
