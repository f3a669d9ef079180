/*
 * Checks the seconds left of an exam against a server clock that stands still, so that each result
 * is an exact number.
 */
import { durationLeft } from './durationLeft';

const mockServerTime = new Date(2026, 0, 21, 10);

jest.mock('@/services/presence', () => ({
  getServerTime: async () => ({ status: 'online', timestamp: mockServerTime.getTime() }),
}));
jest.mock('@/services/fileCache', () => ({ getFile: async (_: string, name: string) => `file:///school/${name}` }));

const minutesFromNow = (minutes: number) => new Date(mockServerTime.getTime() + minutes * 60_000);

// Fifty minutes are 3000 seconds; begun 10 minutes ago, 2400 are left, unless the exam closes
// sooner, as in 300. After 51 minutes the result is -60 and is not cut to zero. Without a duration
// it is NaN, which toBe accepts as equal.
test.each([
  ['started 10 minutes ago', minutesFromNow(-10), 50, undefined, 2400],
  ['not started yet', null, 50, undefined, 3000],
  ['that closes in 5 minutes', minutesFromNow(-10), 50, minutesFromNow(5), 300],
  ['that closes after its time is up', minutesFromNow(-10), 50, minutesFromNow(60), 2400],
  ['whose time is up', minutesFromNow(-51), 50, null, -60],
  ['without a duration', minutesFromNow(-51), undefined, null, NaN],
])('an exam %s', async (_, start, minutes, end, seconds) => {
  expect(await durationLeft('student_1001', start, minutes, end)).toBe(seconds);
});
