const DAY = 86_400_000;
const HOUR = DAY / 24;

/** The modules of an app that has just started, and its school. */
async function startApp(stored?: string | null) {
  jest.resetModules();
  const [presence, { isSchoolTimeSure, schoolTime }, { cloud, school }, { storage }] = await Promise.all([
    import('./presence'),
    import('@/foundation/schoolTime'),
    import('@/platform/cloud/memory'),
    import('@/platform/storage'),
  ]);
  if (stored) await storage.set('SCHOOL_CLOCK_AHEAD', stored);
  await presence.recallSchoolClock();
  return {
    ...presence,
    isSchoolTimeSure,
    cloud,
    school,
    /** By how many seconds the app is wrong about the school's clock. */
    error: () => Math.round((schoolTime().getTime() - school.now().getTime()) / 1000),
    stored: () => storage.get('SCHOOL_CLOCK_AHEAD'),
    /** Moves the device's clock, and not the school's. */
    setClock(by: number) {
      jest.setSystemTime(Date.now() + by);
      school.clockOffset -= by;
    },
  };
}
type App = Awaited<ReturnType<typeof startApp>>;
const wait = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

let app: App;
beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
  app = await startApp();
});
afterEach(() => {
  app.updateOnUser(null);
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe.each([
  ['ahead', DAY],
  ['behind', -DAY],
])('with a device whose clock is a day %s', (_where, by) => {
  test('the time is the school’s on a slow line, without one, and after a restart', async () => {
    app.setClock(by);
    app.cloud.slowDown(1200);
    const reading = app.getServerTime('dara');
    await wait(2500);
    expect((await reading).status).toBe('online');
    expect(app.error()).toBe(0);

    await app.cloud.setLine(false);
    await wait(3 * HOUR);
    expect([(await app.getServerTime('dara')).status, app.error()]).toEqual(['online', 0]);

    const { clockOffset } = app.school;
    app = await startApp(await app.stored());
    app.school.clockOffset = clockOffset;
    expect([app.isSchoolTimeSure(), app.error()]).toEqual([false, 0]);
  });

  test('it stays the school’s when somebody sets the clock right while the app is open', async () => {
    app.setClock(by);
    app.updateOnUser('dara');
    await wait(100);
    expect(app.error()).toBe(0);
    app.setClock(-by);
    await wait(1100);
    expect([app.isSchoolTimeSure(), app.error()]).toEqual([true, 0]);
  });
});

test('without a line, a clock that is set back gives no more time, and one that is set ahead decides nothing', async () => {
  app.updateOnUser('dara');
  await wait(100);
  await app.cloud.setLine(false);
  app.setClock(-HOUR);
  expect([(await app.getServerTime('dara')).status, app.error()]).toEqual(['offline', 0]);
  app.setClock(2 * HOUR);
  expect((await app.getServerTime('dara')).status).toBe('offline');
  await app.cloud.setLine(true);
  await wait(100);
  expect([(await app.getServerTime('dara')).status, app.error()]).toEqual(['online', 0]);
});

test('without a line, a clock that is set back before a restart gives no more time', async () => {
  app.updateOnUser('dara');
  await wait(100);
  await app.cloud.setLine(false);
  await wait(HOUR);
  app.updateOnUser(null);
  app.setClock(-HOUR / 2);
  const { clockOffset } = app.school;
  app = await startApp(await app.stored());
  app.school.clockOffset = clockOffset;
  await wait(HOUR);
  expect(Math.abs(app.error())).toBeLessThanOrEqual(10);
});

test('until the school has answered, the time is the device’s, and nobody waits for ever', async () => {
  jest.spyOn(app.cloud.presence, 'update').mockReturnValue(new Promise(() => {}));
  const reading = app.getServerTime('dara');
  await wait(8000);
  expect(await reading).toEqual({ status: 'offline', timestamp: Date.now() });
});
