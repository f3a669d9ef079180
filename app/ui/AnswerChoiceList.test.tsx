import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { typesetTexts } from '@/platform/formulas/memory';
import { AnswerChoiceList } from './AnswerChoiceList';

const answers = [
  { key: 'a', name: '10', equation: '\\sqrt{100}' },
  { key: 'b', name: '14', equation: null },
];
const choice = (name: string) => screen.getByRole('radio', { name: new RegExp(name) });

test('an exercise takes another pick until it is checked, and marks only the pick', async () => {
  const onAnswer = jest.fn();
  const list = (props: object) => <AnswerChoiceList answers={answers} onAnswer={onAnswer} {...props} />;
  const shown = await render(list({ selectedAnswer: { key: 'a', isCorrect: false } }));
  expect(choice('10')).toBeDisabled();
  expect(choice('10')).toBeChecked();
  expect(choice('10')).toHaveStyle({ backgroundColor: '#DA2427' });
  expect(screen.getByLabelText('Wrong answer')).toBeTruthy();
  expect(choice('14')).toHaveStyle({ backgroundColor: '#FFFFFF' });
  await fireEvent.press(choice('14'));
  expect(onAnswer.mock.calls).toEqual([[answers[1]]]);

  await shown.rerender(list({ selectedAnswer: { key: 'a' }, isChecked: true }));
  expect(choice('10')).toHaveStyle({ backgroundColor: '#FFFFFF' });
  expect(choice('14')).toBeDisabled();
});

test('a test hands over the choice as a piece of content, and leaves the stored one alone', async () => {
  const onAnswer = jest.fn();
  const stored = answers.map((answer) => Object.freeze({ ...answer }));
  await render(
    <AnswerChoiceList answers={stored} selectedAnswer={stored[0]} onAnswer={onAnswer} isTest mathType={2} />,
  );
  await waitFor(() => expect(typesetTexts).toEqual(['\\sqrt{100}', '14']));
  const [first, second] = screen.getAllByRole('radio');
  await fireEvent.press(first!);
  await fireEvent.press(second!);
  expect(onAnswer.mock.calls).toEqual([
    [{ ...answers[0], type: { key: 2 }, text: '\\sqrt{100}' }],
    [{ ...answers[1], type: { key: 2 }, text: '14' }],
  ]);
});
