/*
 * Checks the controls for speaking: which events the microphone button reports and in what order,
 * when a bubble offers Continue, and how a list of words is split into chips. The microphone test
 * runs on a fake clock, so holds of an exact length take no real time.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ConversationLine } from '@/foundation/records';
import { WordChips } from './WordChips';
import { ConversationBubble } from './ConversationBubble';
import { MicrophoneButton } from '@/ui/MicrophoneButton';

const microphone = () => screen.getByRole('button', { name: 'Hold to speak' });
/**
 * Moves the fake clock within act, so that whatever the timers set off is rendered before the next
 * expectation. Needs jest.useFakeTimers first.
 */
const wait = (milliseconds: number) => act(async () => jest.advanceTimersByTime(milliseconds));

test('a short touch of the microphone is no hold, and a hold tells its release also when it disabled the button', async () => {
  jest.useFakeTimers();
  const heard: string[] = [];
  const on = {
    onPress: () => heard.push('touch'),
    onLongPress: () => heard.push('hold'),
    onPressOut: () => heard.push('release'),
  };
  const page = await render(<MicrophoneButton {...on} />);
  await fireEvent(microphone(), 'pressIn');
  // Too short for a hold, while the 250 ms further down are enough, so the limit lies between the
  // two.
  await wait(200);
  await fireEvent(microphone(), 'pressOut');
  await fireEvent.press(microphone());
  // Brings the total to 500 ms. A hold timer that outlived the release would add "hold" to the
  // list by now.
  await wait(300);
  expect(heard).toEqual(['release', 'touch']);

  // Emptied in place, because the handlers keep pushing into this same array.
  heard.length = 0;
  await fireEvent(microphone(), 'pressIn');
  await wait(250);
  expect(heard).toEqual(['hold']);
  // The button is disabled while the finger is still down. Its release must be told all the same,
  // or a recording begun by the hold would get no sign to end.
  await page.rerender(<MicrophoneButton {...on} disabled />);
  await fireEvent(microphone(), 'pressOut');
  expect(heard).toEqual(['hold', 'release']);
  expect(microphone()).toBeDisabled();
  jest.useRealTimers();
});

const line: ConversationLine = { key: 'b', script: 'I am fine.', forStudent: true, speaker: { name: 'dara' } };
const wrong = { b: { ...line, correct: false, answer: [] } };
const right = { b: { ...line, correct: true, answer: [] } };

// Each further row differs from the first in one respect only. The partner's line even keeps the
// wrong result, so it is forStudent alone that withholds the button.
test.each([
  ['a wrong line', line, wrong, 'z', true],
  ['the last line', line, wrong, 'b', false],
  ['a right line', line, right, 'z', false],
  ['a line that was not said yet', line, {}, 'z', false],
  ['a partner’s line', { ...line, forStudent: false }, wrong, 'z', false],
])('%s can be passed: %#', async (_name, item, currentExercise, lastKey, mayPass) => {
  const nextConversation = jest.fn();
  await render(
    <ConversationBubble
      {...{ item, currentExercise, lastKey, nextConversation }}
      index={3}
      playing={false}
      startRecord={false}
      onPlayAudio={() => {}}
    />,
  );
  const pass = screen.queryByRole('button', { name: 'Continue' });
  expect(Boolean(pass)).toBe(mayPass);
  // The rows without a button end here; the rest is about what a press does.
  if (!pass) return;
  await fireEvent.press(pass);
  expect(nextConversation.mock.calls).toEqual([[3]]);
  // The result still says wrong, so the button can only be gone because the bubble remembers the
  // press.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

test('words stand between commas, with their blanks', async () => {
  const onDictionary = jest.fn();
  await render(<WordChips words="apple, banana,cherry" onDictionary={onDictionary} />);
  const chips = screen.getAllByRole('button');
  expect(chips).toHaveLength(3);
  await fireEvent.press(chips[1]!);
  // The blank after the comma belongs to the word and reaches the dictionary with it.
  expect(onDictionary.mock.calls).toEqual([[' banana']]);
});
