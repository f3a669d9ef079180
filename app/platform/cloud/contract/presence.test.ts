/*
 * Checks the live status nodes with two devices: one writes, the other watches or reads what the
 * server holds. Line state and delay are changed on the writing device with setLine and slowDown.
 * Both devices are shared by the tests, so each test that cuts or slows the line has to restore
 * it, or the next one starts with a broken device. Watchers push into arrays, and `until` waits
 * for these to grow or change before anything is compared.
 */
import type { Fields } from '../types';
import { SERVER_TIME } from '../values';
import { onEachCloud, run, until } from './devices';

/** Milliseconds that each message takes on a slow line. */
const WAY = 700;

onEachCloud((student, teacher) => {
  const nodeOf = (name: string) => `status/${name}-${run}`;

  test("an update leaves other fields and takes the server's time in milliseconds", async () => {
    const node = nodeOf('dara');
    const heard: (Fields | null)[] = [];
    // The first call reports what is stored now, which is null for a node without values. Waiting
    // for it keeps it apart from the changes that follow.
    const release = teacher.presence.watch(node, (values) => heard.push(values));
    await until(() => heard.length > 0);
    expect(heard).toEqual([null]);
    expect(await teacher.presence.read(node)).toBeNull();

    const before = Date.now();
    const stored = await student.presence.update(node, {
      status: 'online',
      timestamp: SERVER_TIME,
      device: 'tablet',
      page: undefined,
    });
    expect(await student.presence.read(node)).toEqual(stored);
    expect(stored).toEqual({ status: 'online', timestamp: expect.any(Number), device: 'tablet' });
    expect(Math.abs(Number(stored?.timestamp) - before)).toBeLessThan(5000);
    await until(() => heard.length > 1);
    expect(heard[1]).toEqual(stored);

    // Null removes a field, while the undefined `page` above was merely left out. The timestamp is
    // not named here and so keeps its value.
    await student.presence.update(node, { status: 'away', device: null });
    await until(() => heard.length > 2);
    expect(heard[2]).toEqual({ status: 'away', timestamp: stored?.timestamp });
    release();
    // Releasing twice must do no harm, and the node must stay readable afterwards.
    release();
    expect(await teacher.presence.read(node)).toEqual(heard[2]);
  });

  test.each([
    ['watched', true],
    ['not watched', false],
  ])('an update tells what is stored then, in one journey, where its node is %s', async (name, isWatched) => {
    // The case's name becomes part of the node, so the two cases do not share stored values.
    const node = nodeOf(name);
    const release = isWatched ? student.presence.watch(node, () => {}) : () => {};
    const first = await student.presence.update(node, { timestamp: SERVER_TIME });
    student.slowDown(WAY);
    const begun = performance.now();
    const second = await student.presence.update(node, { timestamp: SERVER_TIME });
    const journey = performance.now() - begun;
    student.slowDown(0);
    release();
    // There and back takes 2 × 700 = 1400 ms, which lies between 1330 and 2450. A second round
    // trip, such as a read after the write, would take 2800 ms and fail.
    expect(journey).toBeGreaterThan(1.9 * WAY);
    expect(journey).toBeLessThan(3.5 * WAY);
    // It arrived halfway, and not when the earlier values were written.
    expect(Number(second?.timestamp) - Number(first?.timestamp)).toBeGreaterThan(0.9 * WAY);
    // The answer needs about 700 ms to return, so the server's time must lie more than 350 ms in
    // the past. A time guessed on arrival would not.
    expect(Number(second?.timestamp)).toBeLessThan(Date.now() - 0.5 * WAY);
  });

  test('when the line ends, the server writes what the device left, once', async () => {
    const [left, removed] = [nodeOf('left'), nodeOf('removed')];
    const connected: boolean[] = [];
    const release = student.presence.watchConnection((is) => connected.push(is));
    await until(() => connected.at(-1) === true);
    for (const node of [left, removed]) await student.presence.update(node, { status: 'online', device: 'tablet' });
    await student.presence.onDisconnectUpdate(left, { status: 'offline', timestamp: SERVER_TIME });
    await student.presence.onDisconnectRemove(removed);
    // Registering what to leave behind changes nothing yet: the node still reads as online.
    expect(await teacher.presence.read(left)).toEqual({ status: 'online', device: 'tablet' });

    const heard: (Fields | null)[] = [];
    const releaseLeft = teacher.presence.watch(left, (values) => heard.push(values));
    await student.setLine(false);
    await until(() => heard.at(-1)?.status === 'offline');
    expect(heard.at(-1)).toEqual({ status: 'offline', timestamp: expect.any(Number), device: 'tablet' });
    releaseLeft();
    expect(await teacher.presence.read(removed)).toBeNull();
    expect(connected.at(-1)).toBe(false);

    await student.setLine(true);
    await until(() => connected.at(-1) === true);
    // The instruction was used up by the first cut. This cut must leave "online" standing, as
    // nothing was registered again in between.
    await student.presence.update(left, { status: 'online' });
    await student.setLine(false);
    await until(() => connected.at(-1) === false);
    expect((await teacher.presence.read(left))?.status).toBe('online');
    await student.setLine(true);
    release();
  });

  test('a device that had no line for a while finds the school again soon after', async () => {
    const connected: boolean[] = [];
    const release = student.presence.watchConnection((is) => connected.push(is));
    await until(() => connected.at(-1) === true);
    await student.setLine(false);
    await new Promise((resolve) => setTimeout(resolve, 20_000));
    expect(connected.at(-1)).toBe(false);
    await student.setLine(true);
    await until(() => connected.at(-1) === true);
    release();
  });

  test('a connection that swallows a question is replaced, and one that works is kept', async () => {
    const connected: boolean[] = [];
    const release = student.presence.watchConnection((is) => connected.push(is));
    await until(() => connected.at(-1) === true);
    const before = connected.length;
    await student.presence.checkConnection();
    // A working connection is kept, so the check adds no false and true to the list.
    expect(connected).toHaveLength(before);
    // With a minute's delay the question gets no timely answer, though the line was never reported
    // as cut.
    student.slowDown(60_000);
    const checking = student.presence.checkConnection();
    // What is on its way by now does not arrive any more.
    await new Promise((resolve) => setTimeout(resolve, 500));
    student.slowDown(0);
    await checking;
    await until(() => connected.at(-1) === true);
    expect(connected.slice(before)).toEqual([false, true]);
    release();
  });

  test('without a line, nothing waits for ever', async () => {
    // The methods are taken off their object and called without it, so they must not depend on
    // `this`.
    const { update, read, onDisconnectRemove } = student.presence;
    const node = nodeOf('away');
    expect(await read(node)).toBeNull();
    await student.setLine(false);
    // Each attempt is turned into a text, "done" or its error code, so that one failure does not
    // hide the others. The read must fail too, although the same node was read just before.
    const codes = [update(node, { status: 'away' }), read(node), onDisconnectRemove(node)].map((attempt) =>
      attempt.then(
        () => 'done',
        ({ code }) => code,
      ),
    );
    expect(await Promise.all(codes)).toEqual(['offline', 'offline', 'offline']);
    await student.setLine(true);
  });
});
