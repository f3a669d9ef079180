/*
 * Checks that stored HTML becomes one readable text: the script is gone, the raised 2 is the sign
 * ², and a pressed link is recorded by the memory version of the links module.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { openedLinks } from '@/platform/links/memory';
import { RichText } from './RichText';

test('stored HTML reads as it was written, and its links open outside the app', async () => {
  await render(
    <RichText html='<p>Read <b>ជំពូក</b> at <a href="https://school.test/read">home</a>, 3 m<sup>2</sup>.</p><script>x</script>' />,
  );
  expect(screen.getByText('Read ជំពូក at home, 3 m².')).toBeTruthy();
  // Bold Khmer needs a font of its own.
  expect(StyleSheet.flatten(screen.getByText('ជំពូក').props.style)).toMatchObject({ fontFamily: 'Battambang-Bold' });
  await fireEvent.press(screen.getByRole('link', { name: 'home' }));
  expect(openedLinks).toEqual(['https://school.test/read']);
});
