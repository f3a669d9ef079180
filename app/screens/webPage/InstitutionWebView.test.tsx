import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { asked, openPages } from '@/platform/webPage/memory';
import { InstitutionWebView } from './InstitutionWebView';

test('the bar follows the page and leads back within it', async () => {
  const close = jest.fn();
  await render(<InstitutionWebView address="https://school.example" name="News" onClose={close} onShare={jest.fn()} />);
  const page = openPages.get('News')!;
  const back = screen.getByRole('button', { name: 'Back' });
  expect(screen.queryByRole('progressbar')).not.toBeNull();
  expect(back).toBeDisabled();

  const url = 'https://school.example/two';
  await act(async () => {
    page.onStateChange?.({ url, loading: false, canGoBack: true, canGoForward: false });
    page.onLoadEnd?.();
  });
  expect(screen.queryByRole('progressbar')).toBeNull();
  screen.getByText(url);
  await fireEvent.press(back);
  expect(asked).toEqual(['back']);
  expect(close).not.toHaveBeenCalled();
});
