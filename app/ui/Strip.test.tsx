import { fireEvent, render, screen } from '@testing-library/react-native';
import { Strip } from './Strip';
import { Text } from './Text';

test('a long row draws its first cards, and further ones until the person has come to the last', async () => {
  const cards = Array.from({ length: 100 }, (_, at) => <Text key={at}>Book {at}</Text>);
  await render(<Strip>{cards}</Strip>);
  const drawn = () => screen.getAllByText(/^Book/).length;
  const row = () => screen.getByText('Book 0').parent!.parent!;
  await fireEvent(row(), 'layout', { nativeEvent: { layout: { width: 390 } } });
  await fireEvent(row(), 'contentSizeChange', 100 * drawn(), 200);
  expect(drawn()).toBe(30);
  for (let x = 0; x < 10_000; x += 600) {
    await fireEvent(row(), 'scroll', { nativeEvent: { contentOffset: { x, y: 0 } } });
    await fireEvent(row(), 'contentSizeChange', 100 * drawn(), 200);
  }
  expect(drawn()).toBe(100);
});
