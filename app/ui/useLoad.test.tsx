import { act, renderHook, waitFor } from '@testing-library/react-native';
import { cloud, CloudError } from '@/platform/cloud/memory';
import { useLoad } from './useLoad';

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(async () => {
  jest.restoreAllMocks();
  await cloud.setLine(true);
  jest.useRealTimers();
});

const shown = ({ loading, refreshing, problem }: ReturnType<typeof useLoad>) =>
  problem ?? (loading ? 'loading' : refreshing ? 'refreshing' : 'ready');
const pause = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('what was refused is read again when somebody asks, and by itself only after a lost line', async () => {
  const read = jest.fn(async () => {});
  read.mockRejectedValueOnce(new CloudError('denied')).mockRejectedValueOnce(new CloudError('denied'));
  const { result } = await renderHook(() => useLoad('terms', read));
  expect(shown(result.current)).toBe('failed');
  await pause(1500);
  expect(read).toHaveBeenCalledTimes(1);

  await act(async () => result.current.onRetry());
  expect(shown(result.current)).toBe('failed');
  await act(() => cloud.setLine(false));
  await act(() => cloud.setLine(true));
  await waitFor(() => expect(shown(result.current)).toBe('ready'));
  await pause(1500);
  expect(read).toHaveBeenCalledTimes(3);
});

test('whatever fails without a line says so, and shows what there is when the line is back', async () => {
  await act(() => cloud.setLine(false));
  const read = jest.fn(async () => {});
  read.mockRejectedValueOnce(new Error('it broke'));
  const { result } = await renderHook(() => useLoad('lessons', read));
  await waitFor(() => expect(shown(result.current)).toBe('offline'));
  await pause(1500);
  expect(read).toHaveBeenCalledTimes(1);
  await act(() => cloud.setLine(true));
  await waitFor(() => expect(shown(result.current)).toBe('ready'));
  expect(read).toHaveBeenCalledTimes(2);
});

test('a school that does not answer is asked ever more rarely', async () => {
  const read = jest.fn(() => Promise.reject(new CloudError('offline')));
  await renderHook(() => useLoad('lessons', read));
  await pause(8000);
  expect(read.mock.calls.length).toBeGreaterThan(1);
  expect(read.mock.calls.length).toBeLessThan(5);
});

test('another list takes over, and what is there is refreshed in its place', async () => {
  const answers: (() => void)[] = [];
  const slow = () => new Promise<void>((resolve) => answers.push(resolve));
  const refresh = jest.fn(async () => {});
  // Memoized like the screens, which observe stores.
  const useDay = (day: number) => useLoad(`posts of ${day}`, slow, refresh);
  const { result, rerender } = await renderHook(useDay, { initialProps: 1 });
  await rerender(2);
  await act(async () => answers[0]?.());
  expect(shown(result.current)).toBe('loading');
  await act(async () => answers[1]?.());
  expect(shown(result.current)).toBe('ready');

  await act(async () => result.current.onRetry());
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('what is watched ends with its page', async () => {
  const release = jest.fn();
  const watch = () => Object.assign(Promise.resolve(), { release });
  const { unmount } = await renderHook(() => useLoad('comments', watch));
  await unmount();
  expect(release).toHaveBeenCalledTimes(1);
});
