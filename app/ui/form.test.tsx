import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { forgetForms } from '@/services/typedForms';
import { CodeDigitsInput } from './CodeDigitsInput';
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

test('what was typed in a form with a name outlasts a reload, but not the form or the visit of a person', async () => {
  const open = () => renderHook(() => useForm({ first: '', day: new Date(0) }, 'REGISTER'));
  const typed = { first: 'Dara', day: new Date(1) };
  // Nothing closes a page that is reloaded.
  const { result } = await open();
  await act(() => result.current.change(typed));
  const again = await open();
  expect(again.result.current.values).toEqual(typed);
  forgetForms();
  expect((await open()).result.current.values.first).toBe('');

  await act(() => again.result.current.change({ first: 'Bopha' }));
  await again.unmount();
  expect((await open()).result.current.values.first).toBe('');
});

test.each([
  ['decimal', '7,5', '7.5'],
  ['decimal', '១២', '12'],
  ['decimal', '-៣', '3'],
  ['number', '០១២', '012'],
  ['phone', '+៨៥៥ 12', '+855 12'],
  ['code', '៤៥៦', '456'],
  ['username', 'T០០១', 'T001'],
  ['password', '១២៣,-', '១២៣,-'],
  ['text', '១២៣,-', '១២៣,-'],
] as const)('%s: %s counts as %s', async (kind, typed, text) => {
  const change = jest.fn();
  await render(<Input name="Field" kind={kind} value="" onChange={change} />);
  await fireEvent.changeText(screen.getByLabelText('Field'), typed);
  expect(change).toHaveBeenCalledWith(text);
});

test('the code of a message can be typed in Khmer', async () => {
  const change = jest.fn();
  await render(<CodeDigitsInput label="Code" value="" onChange={change} />);
  await fireEvent.changeText(screen.getByLabelText('Code'), '១២៣៤៥៦');
  expect(change).toHaveBeenCalledWith('123456');
});
