import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { asked, openPages } from '@/platform/webPage/memory';
import type { SheetHandle } from './BottomSheet';
import { hostOf, ModalWebView } from './ModalWebView';

test.each([
  ['https://docs.test:8443/viewer?url=https://files.test/a.pdf', 'docs.test'],
  ['docs.test/viewer', 'docs.test'],
  ['https://docs.test?a=1', 'docs.test'],
  ['', ''],
])('the host of %s', (address, host) => expect(hostOf(address)).toBe(host));

test('a document’s sheet says whose page it shows and goes back in it', async () => {
  const sheet = createRef<SheetHandle>();
  const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };
  await render(
    <SafeAreaProvider initialMetrics={metrics}>
      <ModalWebView ref={sheet} downloadUrl="https://files.test/a.pdf" />
    </SafeAreaProvider>,
  );
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
  await act(async () => sheet.current?.open());
  expect(screen.getByRole('button', { name: 'Back' })).toBeDisabled();

  const tell = (url: string, canGoBack: boolean) =>
    act(async () =>
      openPages.get('Document')?.onStateChange?.({ url, loading: false, canGoBack, canGoForward: false }),
    );
  await tell('https://docs.test/viewer', true);
  expect(screen.getByText('docs.test')).toHaveStyle({ color: '#31a14c' });
  await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  expect(asked).toEqual(['back']);
  await tell('http://docs.test/?from=https://', false);
  expect(screen.getByText('docs.test')).toHaveStyle({ color: '#5a6266' });
});
