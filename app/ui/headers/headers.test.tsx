import { fireEvent, render as draw, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { THEME } from '@/foundation/theme';
import { CenteredHeaderBar } from './CenteredHeaderBar';
import { GradientHeaderBar } from './GradientHeaderBar';
import { ModalHeader } from './ModalHeader';
import { TitleHeaderBar } from './TitleHeaderBar';

const phone = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 47, right: 0, bottom: 34, left: 0 } };
const render = (bar: React.ReactElement) => draw(<SafeAreaProvider initialMetrics={phone}>{bar}</SafeAreaProvider>);
const colorOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).color;

test('every bar has its title as a heading and a button that goes back', async () => {
  const back = jest.fn();
  const bars = [
    <GradientHeaderBar key={0} title="Holiday" onBack={back} />,
    <TitleHeaderBar key={1} title="Holiday" goBack={back} />,
    <CenteredHeaderBar key={2} title="Holiday" onGoBack={back} />,
    <ModalHeader key={3} title="Holiday" btnText="Back" onPress={back} />,
  ];
  for (const bar of bars) {
    back.mockClear();
    await render(bar);
    expect(screen.getByRole('heading', { name: 'Holiday' })).toBeTruthy();
    await fireEvent.press(screen.getByRole('button', { name: 'Back' }));
    expect(back).toHaveBeenCalledWith();
    await screen.unmount();
  }
});

test.each(['Back', 'Cancel'])('a bar that only says “%s” leaves the heading to its page', async (title) => {
  await render(
    <>
      <GradientHeaderBar title={title} onBack={() => {}} />
      <TitleHeaderBar title={title} goBack={() => {}} />
    </>,
  );
  expect(screen.getAllByText(title)).toHaveLength(2);
  expect(screen.queryByRole('heading')).toBeNull();
});

test('a title on white is dark, on any other colour it is white', async () => {
  await render(
    <>
      <CenteredHeaderBar title="usual" />
      <CenteredHeaderBar title="white" backgroundColor={THEME.WHITE} />
      <CenteredHeaderBar title="green" backgroundColor={THEME.DARKGREEN} />
    </>,
  );
  expect(['usual', 'white', 'green'].map(colorOf)).toEqual([THEME.TEXT, THEME.TEXT, THEME.WHITE]);
});

test('while its action runs, the right button shows a spinner and takes no press', async () => {
  const save = jest.fn();
  await render(<CenteredHeaderBar title="Profile" onRight={save} rightText="Save" process />);
  expect(screen.queryByText('Save')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  expect(save).not.toHaveBeenCalled();
});

test('a second button needs both its icon and what it does', async () => {
  await render(<TitleHeaderBar title="Lessons" rightIcon="search" rightLabel="Search" />);
  expect(screen.getAllByRole('button')).toHaveLength(1);
  await screen.rerender(
    <SafeAreaProvider initialMetrics={phone}>
      <TitleHeaderBar title="Lessons" rightIcon="search" rightLabel="Search" onRight={() => {}} />
    </SafeAreaProvider>,
  );
  expect(screen.getByRole('button', { name: 'Search' })).toBeTruthy();
});

test('a form is left by “Cancel” and sent by “Post”, unless that is switched off', async () => {
  const send = jest.fn();
  const cancel = jest.fn();
  await render(<ModalHeader title="" onPress={cancel} onRightButton={send} rightButtonDisabled />);
  expect(screen.queryByRole('heading')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'Post' }));
  await fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  expect([send, cancel].map((call) => call.mock.calls.length)).toEqual([0, 1]);
});
