import { act, render, screen } from '@testing-library/react-native';
import { CheckInCard } from './CheckInCard';

test.each([
  ['is open', 75, '01:15', 0],
  ['ended before the page heard of it', -20, '00:00', 1],
])('a session that %s', async (_state, timeLeft, clock, ends) => {
  jest.useFakeTimers();
  const end = jest.fn();
  const session = { key: 'morning', created_at: new Date() } as const;
  await render(
    <CheckInCard session={session} timeLeft={timeLeft} checkedIn={null} total={0} onCheckIn={jest.fn()} onEnd={end} />,
  );
  expect(screen.getByText(clock)).toBeTruthy();
  await act(async () => jest.advanceTimersByTime(1000));
  expect(end).toHaveBeenCalledTimes(ends);
  jest.useRealTimers();
});
