import { act, render, screen, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { holdPhoneUpright } from '@/platform/orientation';
import { mayTurn } from '@/platform/orientation/memory';
import { BottomSheet, type SheetHandle } from './BottomSheet';
import { Text } from './Text';

const phone = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, right: 0, bottom: 34, left: 0 } };
const turnTo = (width: number, height: number) =>
  act(async () => {
    const size = { width, height, scale: 2, fontScale: 1 };
    Dimensions.set({ window: size, screen: size });
  });

async function show(props: React.ComponentProps<typeof BottomSheet> = {}) {
  const sheet = createRef<SheetHandle>();
  await render(
    <SafeAreaProvider initialMetrics={phone}>
      <BottomSheet modalRef={sheet} {...props}>
        <Text>Answers</Text>
      </BottomSheet>
    </SafeAreaProvider>,
  );
  const open = () => act(async () => sheet.current?.open());
  const close = () => act(async () => sheet.current?.close());
  const closeAndOpen = () =>
    act(async () => {
      sheet.current?.close();
      sheet.current?.open();
    });
  return { open, close, closeAndOpen };
}

/** The height of the nearest view around the content that has one. */
function sheetHeight() {
  let view = screen.getByText('Answers').parent;
  while (view && StyleSheet.flatten(view.props.style)?.marginBottom === undefined) view = view.parent;
  return StyleSheet.flatten(view?.props.style)?.height;
}

beforeEach(async () => {
  holdPhoneUpright();
  await turnTo(390, 844);
});

test('a page opens and closes it by its handle, and learns when it is gone', async () => {
  const onClosed = jest.fn();
  const { open, close } = await show({ onClosed });
  await close();
  expect(screen.queryByText('Answers')).toBeNull();

  await open();
  expect(screen.getByText('Answers')).toBeTruthy();
  expect(onClosed).not.toHaveBeenCalled();

  await close();
  await waitFor(() => expect(screen.queryByText('Answers')).toBeNull());
  expect(onClosed).toHaveBeenCalledTimes(1);
});

test('opened again while it closes, it stays', async () => {
  const onClosed = jest.fn();
  const { open, closeAndOpen } = await show({ onClosed });
  await open();
  await closeAndOpen();
  await act(() => new Promise((done) => setTimeout(done, 600)));
  expect(screen.getByText('Answers')).toBeTruthy();
  expect(onClosed).not.toHaveBeenCalled();
});

test.each([
  [{ rotatable: true }, undefined, true],
  [{ rotatable: false }, 500, false],
])('%j on a phone that lies on its side', async (props, height, turns) => {
  const { open } = await show(props);
  await open();
  expect(sheetHeight()).toBe(500);
  await turnTo(844, 390);
  expect(sheetHeight()).toBe(height);
  await turnTo(390, 844);
  expect(sheetHeight()).toBe(500);
  expect(mayTurn()).toBe(turns);
});
