import { act, render, screen } from '@testing-library/react-native';
import { Countdown } from './Countdown';

test('a countdown goes by the clock, also when the page slept, and ends once', async () => {
  jest.useFakeTimers({ now: 0 });
  const end = jest.fn();
  await render(<Countdown seconds={75} onEnd={end} />);
  expect(screen.getByText('01:15')).toBeTruthy();
  await act(async () => jest.advanceTimersByTime(2000));
  expect(screen.getByText('01:13')).toBeTruthy();

  jest.setSystemTime(60_000);
  await act(async () => jest.advanceTimersByTime(1000));
  expect(screen.getByText('00:14')).toBeTruthy();
  await act(async () => jest.advanceTimersByTime(60_000));
  expect(screen.getByText('00:00')).toBeTruthy();
  expect(end).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test.each([
  [1799.7, '30:00'],
  [3600, '1:00:00'],
  [5405, '1:30:05'],
  [-3, '00:00'],
])('%s seconds read %s', async (seconds, text) => {
  await render(<Countdown seconds={seconds} onEnd={() => {}} />);
  expect(screen.getByText(text)).toBeTruthy();
});
