/*
 * Runs the home store against an in-memory school, in which a second device, `office`, writes what
 * the store should then see. The lists that stay open are checked by waiting until the expected
 * keys appear, the single reads by awaiting them. Failures are made by replacing calls of `cloud`,
 * which have to be restored before the next test.
 */
import {
  appAnnouncementRef,
  appCampusRef,
  appManagementTeamRef,
  appNewsRef,
  appOnlyNotificationRef,
  appProgramRef,
  appSemesterRef,
  appVideoRef,
  sectionNewRef,
} from '@/foundation/refs/cloudRefs';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { storage } from '@/platform/storage/memory';
import { HomeStore } from './HomeStore';
import { put, until } from '../testKit';

const office = createDevice(school);
/**
 * Months count from zero, so day(3) is 3 January 2026.
 */
const day = (count: number) => new Date(2026, 0, count);
/**
 * Turns a list into one short string, so that order and content are compared together: d, b, c
 * becomes 'dbc'. A null list gives undefined, which equals no expected string.
 */
const keys = (list: readonly { key: string }[] | null) => list?.map(({ key }) => key).join('');

/** Stores documents in a list of the school, by their keys. */
const publish = (list: { readonly collection: string }, documents: Readonly<Record<string, object>>) =>
  put(
    Object.fromEntries(
      Object.entries(documents).map(([key, fields]) => [`${list.collection}/${key}`, { key, ...fields }]),
    ),
    office,
  );

beforeEach(async () => {
  school.startOver({});
  // The key of the announcement shown last lives in the device's storage, which starting the
  // school over does not touch. Left there, it could keep the next test's announcement from
  // opening.
  await storage.remove('NEW_ANNOUNCEMENT');
});

/**
 * The keys are out of step with the page keys, so an unsorted answer can't pass by chance.
 * Document e lacks the field that is sorted by and is expected in none of the lists.
 */
const paged = {
  a: { page_key: 1 },
  b: { page_key: 3 },
  c: { page_key: 2 },
  d: { page_key: 4 },
  e: { name: 'no order' },
};
const created = { a: { created_at: day(2) }, b: { created_at: day(1) } };
/**
 * Six campuses for a list that holds five: sorted they are f, e, d, c, b, a, and a falls out.
 */
const ordered = {
  a: { order: 6 },
  b: { order: 5 },
  c: { order: 4 },
  d: { order: 3 },
  e: { order: 2 },
  f: { order: 1 },
};

// With page keys d 4, b 3, c 2 and a 1, the announcements give 'dbca', while the news stop after
// three at 'dbc'. The management team sorts upwards, hence 'acbd'.
test.each([
  ['announcements', 'fetchAnnouncement', appAnnouncementRef(), paged, 'dbca'],
  ['news', 'fetchNews', appNewsRef(), paged, 'dbc'],
  ['newsVideo', 'fetchNewsVideo', appVideoRef(), paged, 'dbc'],
  ['managements', 'fetchManagementTeam', appManagementTeamRef(), paged, 'acbd'],
  ['programs', 'fetchProgram', appProgramRef(), created, 'ba'],
  ['homeCampus', 'fetchHomeCampus', appCampusRef(), ordered, 'fedcb'],
] as const)('%s stand in their order and follow the school', async (field, fetch, list, documents, expected) => {
  await publish(list, documents);
  const home = new HomeStore();
  home[fetch]();
  await until(() => keys(home[field]) === expected);
  // The deletion comes from the other device, so b can vanish from the store only if the list is
  // still being followed after its first answer.
  await office.write({ delete: { $ref: `${list.collection}/b` } });
  await until(() => !keys(home[field])?.includes('b'));
});

test('a list that is opened again is followed once', async () => {
  const home = new HomeStore();
  const release = jest.fn();
  const watching = jest.spyOn(cloud, 'watchQuery').mockReturnValue(release);
  home.fetchNews();
  home.fetchNews();
  // The second call opens a new watch and releases the first, which leaves exactly one open.
  expect([watching.mock.calls.length, release.mock.calls.length]).toEqual([2, 1]);
  watching.mockRestore();
});

test('a list that the school refuses is not waited for', async () => {
  const home = new HomeStore();
  // The failure is reported before the release function has been returned, the earliest moment at
  // which it can come.
  const refusing = jest.spyOn(cloud, 'watchQuery').mockImplementation((_query, _onChange, onFailure) => {
    onFailure?.(new CloudError('denied'));
    return () => {};
  });
  await expect(home.fetchNews()).rejects.toThrow('denied');
  // A refusal has to end the loading state too, or a page would wait for ever.
  await until(() => !home.loadingNews);
  refusing.mockRestore();
});

test('the first section that is enabled shows, until none is', async () => {
  const home = new HomeStore();
  home.fetchSectionNew();
  await until(() => !home.loadingSectionNew);
  expect(home.sectionNews).toBeNull();
  // Both b and c are enabled and the query takes one, so b shows, although c was written before
  // it.
  await publish(sectionNewRef(), { a: { isEnable: false }, c: { isEnable: true }, b: { isEnable: true } });
  await until(() => home.sectionNews?.key === 'b');
  await publish(sectionNewRef(), { b: { isEnable: false }, c: { isEnable: false } });
  await until(() => home.sectionNews === null);
});

test('a page whose reading fails hears it, and the store keeps what it held', async () => {
  await publish(appNewsRef(), { a: { page_key: 1 } });
  // The term is null and is filtered out, so the store should hold the year alone.
  await put({ [appSemesterRef().$ref]: { year: { name: '2026' }, term: null } });
  const home = new HomeStore();
  // allSettled lets all three reads finish, where Promise.all would reject at the first failure
  // and hide the others.
  const read = () => Promise.allSettled([home.fetchAllNews(), home.fetchSemester(), home.fetchHoliday()]);
  const outcomes = async () => (await read()).map(({ status }) => status);
  expect(await outcomes()).toEqual(['fulfilled', 'fulfilled', 'fulfilled']);

  // A missing semester document is a valid answer and not a failure: the read is fulfilled and the
  // former year stays.
  await office.write({ delete: appSemesterRef() });
  expect(await outcomes()).toEqual(['fulfilled', 'fulfilled', 'fulfilled']);
  // An empty answer from the cache doesn't prove that the school has nothing, since the device may
  // be offline. The reads must therefore reject instead of emptying the lists.
  jest.spyOn(cloud, 'find').mockResolvedValue({ documents: [], fromCache: true });
  jest.spyOn(cloud, 'get').mockResolvedValue({ id: 'environment', fields: null, fromCache: true });
  expect(await outcomes()).toEqual(['rejected', 'rejected', 'rejected']);
  jest.restoreAllMocks();
  expect([keys(home.allNews), home.semesters]).toEqual(['a', [{ name: '2026' }]]);
  expect([home.loadingAllNews, home.loadingSemester, home.loadingHoliday]).toEqual([false, false, false]);
});

test('news that come after their page has closed do not show on the next one', async () => {
  await publish(appNewsRef(), { a: { page_key: 1 } });
  const home = new HomeStore();
  const reading = home.fetchAllNews();
  // Closes the page while the read is under way. The read still resolves, but its answer must be
  // thrown away.
  home.removeNews();
  await reading;
  expect([home.allNews, home.loadingAllNews]).toEqual([[], false]);
});

describe('what pops up', () => {
  const item = (updated: number, more?: object) => ({
    created_at: day(1),
    updated_at: day(updated),
    isShow: true,
    files: [{ downloadUrl: 'https://school.test/a.jpg' }],
    ...more,
  });
  const pick = async (home: HomeStore) => {
    await home.fetchNewAnnouncement();
    return home.newAnnouncements?.key ?? null;
  };

  test('is the item that was changed last, once on each device', async () => {
    // The hidden item and the one without files were changed later, on days 9 and 8, yet neither
    // qualifies. Of the rest, b with day 5 beats a with day 3, although it comes from the other
    // list.
    await publish(appAnnouncementRef(), {
      a: item(3),
      hidden: item(9, { isShow: false }),
      bare: item(8, { files: [] }),
    });
    await publish(appOnlyNotificationRef(), { b: item(5) });
    const home = new HomeStore();
    expect([await pick(home), await pick(home)]).toEqual(['b', null]);
    await publish(appAnnouncementRef(), { a: item(6) });
    // A new store gets null as well, because the device remembers what was shown and not the
    // store.
    expect([await pick(home), await pick(new HomeStore())]).toEqual(['a', null]);
  });

  test('is nothing when there is none, and stays as it was when the school can’t be asked', async () => {
    const home = new HomeStore();
    expect(await pick(home)).toBeNull();
    expect(await storage.get('NEW_ANNOUNCEMENT')).toBe('');
    await publish(appAnnouncementRef(), { a: item(1) });
    expect(await pick(home)).toBe('a');
    const failing = jest.spyOn(cloud, 'find').mockRejectedValue(new Error('no answer'));
    await expect(home.fetchNewAnnouncement()).rejects.toThrow('no answer');
    expect(home.newAnnouncements?.key).toBe('a');
    failing.mockRestore();
  });
});

test('the campuses in the provinces stand in their order', async () => {
  await publish(appCampusRef(), {
    a: { order: 3, isProvince: true },
    b: { order: 2, isProvince: false },
    c: { order: 1, isProvince: true },
  });
  const home = new HomeStore();
  await home.fetchCampusProvince();
  // The orders are c 1 and a 3; b is not in a province.
  expect(keys(home.provinceCampus)).toBe('ca');
});
