/*
 * Checks that a return to the foreground asks for the school's time again and replaces the time
 * shown.
 */
import { render, screen } from '@testing-library/react-native';
import { putApp } from '@/platform/appState/memory';
import { school } from '@/platform/cloud/memory';
import { Text } from '@/ui/Text';
import { useExamClock } from './useExamClock';

const HALF_HOUR = 1_800_000;
const startDate = new Date();

function Clock() {
  const { seconds } = useExamClock({ uid: 'dara', startDate, minutes: 50, onEnd: () => {} });
  // Rounded up, so the moments gone since `startDate` still show as 50.
  return <Text>{seconds === null ? '' : Math.ceil(seconds / 60)}</Text>;
}

afterEach(() => {
  school.clockOffset = 0;
});

test('the time left follows the clock of the school when that of the device was changed meanwhile', async () => {
  await render(<Clock />);
  await screen.findByText('50');
  // As if the device had been set back by half an hour.
  school.clockOffset = HALF_HOUR;
  // The hook skips the change to the background and asks at the next one: 50 minutes less the 30
  // of the offset leave 20.
  putApp('background');
  putApp('foreground');
  await screen.findByText('20');
});
