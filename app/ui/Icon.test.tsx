import { act, render, screen } from '@testing-library/react-native';
import * as fonts from '@/platform/fonts';
import { Icon } from './Icon';

test('an icon whose font a bad line did not let through is fetched until it is there', async () => {
  jest.useFakeTimers();
  jest.spyOn(fonts, 'fetchFonts').mockRejectedValueOnce(new Error('offline'));
  const later = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const drawn = () => JSON.stringify(screen.toJSON());
  await render(<Icon name={['Fontisto', 'folder']} />);
  await later(1000);
  expect(drawn()).not.toContain('Fontisto');
  await later(5000);
  expect(drawn()).toContain('Fontisto');
});
