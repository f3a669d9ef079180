import { render, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { Covered } from './Covered';
import { Dialog } from './Dialog';
import { Text } from './Text';

test('on phones a cover hides the content from screen readers, closes its windows, and lends the focus', async () => {
  const close = jest.fn();
  const field = { blur: jest.fn(), focus: jest.fn() };
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(field as never);
  const exam = (cover: boolean) => (
    <Covered by={cover && <Text>Waiting</Text>}>
      <TextInput aria-label="Answer" />
      <Dialog label="Answers" onClose={close}>
        <Text>Five</Text>
      </Dialog>
    </Covered>
  );
  const { rerender } = await render(exam(false));
  expect(screen.getByLabelText('Answer')).toBeTruthy();

  await rerender(exam(true));
  expect(screen.queryByLabelText('Answer')).toBeNull();
  expect(screen.getByText('Waiting')).toBeTruthy();
  expect(close).toHaveBeenCalledTimes(1);
  expect([field.blur, field.focus].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);

  await rerender(exam(false));
  expect(screen.getByLabelText('Answer')).toBeTruthy();
  expect(field.focus).toHaveBeenCalledTimes(1);
});
