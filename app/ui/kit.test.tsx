import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { translator } from '@/foundation/translator';
import { AlertHost } from './AlertHost';
import { Button } from './Button';
import { fontGeorgiaBold } from './fonts';
import { Input } from './Input';
import { List } from './List';
import { sharedStyles } from './sharedStyles';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { alert } from '@/platform/alerts';
import { pressAlert, shownAlerts } from '@/platform/alerts/memory';

const phone = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, right: 0, bottom: 34, left: 0 } };
const wrapper = ({ children }: { children: React.ReactNode }) => (
  <SafeAreaProvider initialMetrics={phone}>{children}</SafeAreaProvider>
);

afterEach(() => {
  translator.locale = 'en';
});

test('a button that is at work takes no second press', async () => {
  let finish = () => {};
  const send = jest.fn(() => new Promise<void>((done) => (finish = done)));
  await render(<Button title="Send" onPress={send} />);
  const button = screen.getByRole('button', { name: 'Send' });

  await fireEvent.press(button);
  await fireEvent.press(button);
  expect(send).toHaveBeenCalledTimes(1);
  expect(button).toBeBusy();

  await act(async () => finish());
  await fireEvent.press(button);
  expect(send).toHaveBeenCalledTimes(2);
});

test('a row shows when its press takes long, and keeps its name', async () => {
  let finish = () => {};
  const signOut = () => new Promise<void>((done) => (finish = done));
  const sign = () => screen.queryByTestId('busy', { includeHiddenElements: true });
  await render(
    <Touchable onPress={signOut}>
      <Text>Log out</Text>
    </Touchable>,
  );
  await fireEvent.press(screen.getByRole('button', { name: 'Log out' }));
  expect(sign()).toBeNull();
  await waitFor(() => expect(sign()).toBeTruthy());
  expect(screen.getByRole('button', { name: 'Log out' })).toBeBusy();
  await act(async () => finish());
  expect(sign()).toBeNull();
});

describe('a text', () => {
  const styleOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style);

  test('that was stored in Khmer has the face and the height for it in an English app', async () => {
    await render(
      <>
        <Text>សាលារៀន</Text>
        <Text>School</Text>
        <Text>Homework · លំហាត់</Text>
      </>,
    );
    expect(styleOf('សាលារៀន')).toMatchObject({ fontFamily: 'Battambang-Regular', lineHeight: 26 });
    expect(styleOf('School')).toMatchObject({ fontFamily: 'SFProText-Medium', lineHeight: 21 });
    // An English text with a Khmer word keeps the font of other English texts.
    expect(styleOf('Homework · លំហាត់')).toMatchObject({ fontFamily: 'SFProText-Medium', lineHeight: 26 });
  });

  test('keeps room for Khmer however its style shrinks the line', async () => {
    translator.locale = 'kh';
    await render(<Text style={[sharedStyles.labelTab, { lineHeight: 12 }]}>គណនី</Text>);
    expect(styleOf('គណនី')).toMatchObject({ fontSize: 11, lineHeight: 19 });
  });

  test('takes the English face that it is given only in English', async () => {
    await render(<Text english={fontGeorgiaBold}>Fees</Text>);
    expect(styleOf('Fees').fontFamily).toBe('Georgia-Bold');
    translator.locale = 'kh';
    await render(<Text english={fontGeorgiaBold}>Grades</Text>);
    expect(styleOf('Grades').fontFamily).toBe('Battambang-Regular');
  });
});

test('a field hides a password until asked, and says what is wrong', async () => {
  const Form = () => {
    const [text, setText] = useState('');
    return (
      <Input label="Password" kind="password" value={text} onChange={setText} error={text ? 'Too short' : undefined} />
    );
  };
  await render(<Form />);
  const field = screen.getByLabelText('Password');
  expect(field.props.secureTextEntry).toBe(true);
  await fireEvent.press(screen.getByRole('button', { name: 'Show password' }));
  expect(field.props.secureTextEntry).toBe(false);

  await fireEvent.changeText(field, 'abc');
  expect(screen.getByRole('alert')).toHaveTextContent('Too short');
});

describe('a list', () => {
  const rows = (count: number) => Array.from({ length: count }, (_, index) => `Row ${index}`);
  const show = (props: Partial<React.ComponentProps<typeof List<string>>>) =>
    render(<List rows={[]} keyOf={(row) => row} renderRow={(row) => <Text>{row}</Text>} {...props} />, { wrapper });

  test.each([
    [{ loading: true }, 'progressbar'],
    [{ problem: 'offline' as const }, 'There is no connection to the school.'],
    [{ problem: 'failed' as const }, 'Something went wrong.'],
    [{}, "There's no content to show right now."],
    [{ rows: rows(2), problem: 'offline' as const }, 'There is no connection to the school.'],
  ])('%j says why', async (props, shown) => {
    await show(props);
    expect(shown === 'progressbar' ? screen.getByRole(shown) : screen.getByText(shown)).toBeTruthy();
  });

  test('asks for one next page at a time, and again after a failure', async () => {
    let fail = () => {};
    const next = jest.fn(() => new Promise<void>((_, failed) => (fail = () => failed(new Error('offline')))));
    await show({ rows: rows(30), onNextPage: next });
    const list = screen.getByTestId('list');
    await fireEvent(list, 'endReached');
    await fireEvent(list, 'endReached');
    expect(next).toHaveBeenCalledTimes(1);

    await act(async () => fail());
    await fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
    expect(next).toHaveBeenCalledTimes(2);
  });

  test('asks for the next page while all rows fit in', async () => {
    const next = jest.fn(async () => {});
    const list = (count: number, refreshing: boolean) => (
      <List
        rows={rows(count)}
        keyOf={(row) => row}
        renderRow={(row) => <Text>{row}</Text>}
        refreshing={refreshing}
        onNextPage={next}
      />
    );
    const { rerender } = await render(list(2, true), { wrapper });
    const view = screen.getByTestId('list');
    await fireEvent(view, 'layout', { nativeEvent: { layout: { height: 700 } } });
    await fireEvent(view, 'contentSizeChange', 390, 700);
    await rerender(list(2, false));
    await waitFor(() => expect(next).toHaveBeenCalledTimes(1));
    await fireEvent(view, 'contentSizeChange', 390, 5000);
    await rerender(list(4, false));
    await new Promise((resolve) => setTimeout(resolve, 200));
    expect(next).toHaveBeenCalledTimes(1);
  });

  test('leaves out a row that can’t be drawn until its record changes', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    jest.spyOn(console, 'warn').mockImplementation();
    const list = (texts: readonly unknown[]) => (
      <List
        rows={texts.map((text, key) => ({ key: `${key}`, text: text as string }))}
        keyOf={({ key }) => key}
        renderRow={({ text }) => <Text>{text.trim()}</Text>}
      />
    );
    const { rerender } = await render(list(['One', 2, 'Three']), { wrapper });
    expect(screen.getAllByText(/./).map((text) => text.props.children)).toEqual(['One', 'Three']);
    await rerender(list(['One', 'Two', 'Three']));
    expect(screen.getByText('Two')).toBeTruthy();
  });

  test('draws only the first of 5,000 rows', async () => {
    await show({ rows: rows(5000) });
    expect(screen.getAllByText(/^Row /).length).toBeLessThan(50);
  });
});

describe('alerts', () => {
  test('come one after the other', async () => {
    const signOut = jest.fn();
    await render(<AlertHost />, { wrapper });
    await act(async () => {
      alert('Sign out?', '', [
        { text: 'No', style: 'cancel' },
        { text: 'Yes', onPress: signOut },
      ]);
      alert('Saved');
    });
    expect(screen.queryByText('Saved')).toBeNull();

    const yes = screen.getByRole('button', { name: 'Yes' });
    await fireEvent.press(yes);
    expect(signOut).toHaveBeenCalledTimes(1);
    await fireEvent.press(await screen.findByRole('button', { name: 'OK' }));
    await waitFor(() => expect(screen.queryByText('Saved')).toBeNull());
  });

  test('go with what they ask about', async () => {
    const page = new AbortController();
    await render(<AlertHost />, { wrapper });
    await act(async () => {
      alert('Submit?', '', [{ text: 'Yes' }], { until: page.signal });
      alert('Time out');
    });
    await act(async () => page.abort());
    expect(screen.queryByText('Submit?')).toBeNull();
    await fireEvent.press(await screen.findByRole('button', { name: 'OK' }));
  });

  test('a test reads them and presses their buttons', () => {
    const again = jest.fn();
    alert('Failed', 'Try again?', [{ text: 'Again', onPress: again }]);
    expect(shownAlerts.at(-1)).toEqual({ title: 'Failed', text: 'Try again?' });
    expect(() => pressAlert('Yes')).toThrow('No alert offers “Yes”');
    pressAlert('Again');
    expect(again).toHaveBeenCalled();
  });
});
