import { render, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { Covered } from './Covered';
import { Dialog } from './Dialog';
import { Input } from './Input';
import { Text } from './Text';
import { Touchable } from './Touchable';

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

test('the keys of a keyboard on a phone pass by what is covered', async () => {
  const exam = (cover: boolean) => (
    <Covered by={cover && <Text>Waiting</Text>}>
      <Input name="Answer" value="" onChange={() => {}} />
      <Touchable aria-label="Submit" />
    </Covered>
  );
  const covered = { includeHiddenElements: true };
  const reach = () => [
    screen.getByLabelText('Answer', covered).props.editable,
    screen.getByLabelText('Submit', covered).props.focusable,
  ];
  const { rerender } = await render(exam(true));
  expect(reach()).toEqual([false, false]);
  await rerender(exam(false));
  expect(reach()).toEqual([true, true]);
});
