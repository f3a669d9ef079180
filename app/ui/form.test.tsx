import { fireEvent, render, screen } from '@testing-library/react-native';
import { Fields } from './Fields';
import { Input } from './Input';
import { PickedField } from './PickedField';
import { useForm } from './useForm';

test('Enter leads through a form and sends it; its marks change when it is sent, not while typing', async () => {
  const pick = jest.fn();
  function Sample() {
    const form = useForm({ first: '', note: '', last: '' });
    const { first, last } = form.values;
    return (
      <Fields onEnd={() => form.mark({ first: !first && 'Who are you?', last: !last })}>
        <Input name="First" {...form.text('first')} />
        <Input name="Note" multiline {...form.text('note')} />
        <PickedField label="Campus" onPress={pick} />
        <Input name="Last" {...form.text('last')} />
      </Fields>
    );
  }
  await render(<Sample />);
  const field = (name: string) => screen.getByLabelText(name);
  expect(['First', 'Note', 'Last'].map((name) => field(name).props.enterKeyHint)).toEqual(['next', undefined, 'done']);

  await fireEvent(field('Last'), 'submitEditing');
  expect(screen.getByRole('alert')).toHaveTextContent('Who are you?');
  expect(field('Last').props['aria-invalid']).toBe(true);
  await fireEvent.changeText(field('First'), 'Dara');
  expect(screen.getByRole('alert')).toBeOnTheScreen();
  await fireEvent(field('Last'), 'submitEditing');
  expect(screen.queryByRole('alert')).toBeNull();

  await fireEvent.press(screen.getByText('Required'));
  expect(pick).toHaveBeenCalledTimes(1);
});
