import { fireEvent, render, screen } from '@testing-library/react-native';
import { AvatarPicker } from './AvatarPicker';

test('its button changes the photo, but not while one is on its way', async () => {
  const change = jest.fn();
  await render(<AvatarPicker onChangePhoto={change} />);
  await fireEvent.press(screen.getByRole('button', { name: 'Change photo' }));
  expect(change).toHaveBeenCalledTimes(1);

  await screen.rerender(<AvatarPicker uploading onChangePhoto={change} />);
  expect(screen.getByRole('progressbar')).toBeTruthy();
  await fireEvent.press(screen.getByRole('button', { name: 'Change photo' }));
  expect(change).toHaveBeenCalledTimes(1);

  await screen.rerender(<AvatarPicker notChange />);
  expect(screen.queryByRole('button')).toBeNull();
});
