/*
 * Plays touches to the phone's tap handling and checks which are caught. That module keeps the
 * last tap and the covered place between tests, so the clock has to move on.
 */
import type { GestureResponderEvent } from 'react-native';
import { catchSecondTap, tapWatcher } from './index';

const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY } }) as GestureResponderEvent;

/** Touches the screen, and returns whether that does nothing. */
function touch([x, y]: readonly [number, number], [endX, endY] = [x, y]) {
  const isCaught = tapWatcher.onStartShouldSetResponderCapture?.(at(x, y));
  tapWatcher.onTouchEndCapture?.(at(endX, endY));
  return isCaught;
}

let time = 0;
// Each test begins 10 seconds after the former one, so a place covered there for 400 milliseconds
// is free again.
beforeEach(() => jest.useFakeTimers({ now: (time += 10_000) }));
afterEach(() => jest.useRealTimers());

const skip = [300, 800] as const;

test.each([
  ['does nothing in the same place', [310, 790], 390, true],
  ['counts elsewhere', [60, 500], 0, false],
  ['counts after a while', [310, 790], 410, false],
] as const)('when something new has come to a phone, the next tap %s', (_name, place, pause, isCaught) => {
  touch(skip);
  catchSecondTap();
  jest.advanceTimersByTime(pause);
  // 310, 790 is 10 away from `skip` in both directions, within the reach of 30, so only the pause
  // decides.
  expect(touch(place)).toBe(isCaught);
});

test('after a tap elsewhere, one in the first place counts again', () => {
  touch(skip);
  catchSecondTap();
  expect([touch(skip), touch([60, 500]), touch(skip)]).toEqual([true, false, false]);
});

test('quick taps count where nothing new comes, and so do quick swipes', () => {
  expect([touch(skip), touch(skip), touch(skip)]).toEqual([false, false, false]);
  touch([300, 400], [100, 400]);
  catchSecondTap();
  expect(touch([300, 400], [100, 400])).toBe(false);
});
