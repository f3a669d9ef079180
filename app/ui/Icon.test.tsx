import { act, render, screen } from '@testing-library/react-native';
import * as fonts from '@/platform/fonts';
import { type FeatherName, Icon } from './Icon';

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

test('for a stored name that the set does not have, the usual icon is drawn', async () => {
  const glyphOf = async (name: string) => {
    await render(<Icon name={name as FeatherName} usual="book" />);
    return JSON.stringify(screen.toJSON());
  };
  const usual = await glyphOf('book');
  expect(await glyphOf('auto-stories')).toBe(usual);
  expect(await glyphOf('star')).not.toBe(usual);
});
