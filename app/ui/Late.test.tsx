import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Late } from './Late';
import { Scroller } from './Scroller';
import { phone } from './testKit';
import { Text } from './Text';
import { Touchable } from './Touchable';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a card that comes late does not move the list under a finger', async () => {
  const open = jest.fn();
  const page = (isOpen: boolean) => (
    <SafeAreaProvider initialMetrics={phone}>
      <Scroller testID="page">
        <Late>{isOpen && <Text>Check in</Text>}</Late>
        <Touchable onPress={open}>
          <Text>A lesson</Text>
        </Touchable>
      </Scroller>
    </SafeAreaProvider>
  );
  const pause = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const press = () => fireEvent.press(screen.getByText('A lesson'));
  const { rerender } = await render(page(false));

  await fireEvent(screen.getByTestId('page'), 'touchStart');
  await rerender(page(true));
  expect(screen.queryByText('Check in')).toBeNull();
  await press();
  expect(open).toHaveBeenCalledTimes(1);

  await fireEvent(screen.getByTestId('page'), 'touchEnd');
  await pause(150);
  expect(screen.getByText('Check in')).toBeTruthy();
});
