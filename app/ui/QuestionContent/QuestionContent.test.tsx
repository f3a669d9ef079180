/*
 * Draws questions, answers and files through `QuestionContent` and checks what is seen, what
 * screen readers get and what a press does. The memory versions of alerts and formulas record what
 * would have been shown, and the tests read these records. Downloads are replaced one call at a
 * time, so each press of a link uses up one prepared result.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type ContentSegment, MATH_TYPE } from '@/foundation/questionContent';
import { shownAlerts } from '@/platform/alerts/memory';
import { files } from '@/platform/files';
import { typesetTexts } from '@/platform/formulas/memory';
import { QuestionContent } from '.';

/**
 * `more` comes last, so it can replace any of the other fields.
 */
const piece = (kind: keyof typeof MATH_TYPE, text: string, more?: Partial<ContentSegment>) => ({
  key: text,
  type: MATH_TYPE[kind],
  text,
  ...more,
});
/**
 * Three of the five segments are blanks: a text and a formula of the fill types, and a plain
 * formula that becomes one through `isFill`. They get the numbers 1 to 3 in this order.
 */
const question = [
  piece('Text', '<p>ចូរគណនា <b>both</b></p>'),
  piece('FillText', 'two'),
  piece('Text', 'or'),
  piece('FillMath', '\\(x^2\\)'),
  piece('Math', 'y', { isFill: true }),
];

beforeEach(() => {
  // Emptied in place, since the formulas module adds to this same array.
  typesetTexts.length = 0;
});

test('a question numbers its blanks and is heard as one sentence', async () => {
  await render(<QuestionContent textOptions={question} />);
  expect(screen.getByText('ចូរគណនា both .....(1)..... or .....(2)..... .....(3).....')).toBeTruthy();
  expect(screen.queryAllByRole('button')).toEqual([]);
  // The formulas are blanks here, so their content must not be typeset.
  expect(typesetTexts).toEqual([]);
});

test('a sign that ends a sentence stays with the formula before it', async () => {
  await render(<QuestionContent textOptions={[piece('Math', 'x'), piece('Text', '<p>?! Say why.</p>')]} />);
  expect(screen.getByText('x?! Say why.')).toBeTruthy();
  expect(screen.getByText('?!', { includeHiddenElements: true })).toBeTruthy();
});

test('an answer shows what belongs into the blanks', async () => {
  await render(<QuestionContent textOptions={question} isAnswer />);
  expect(screen.getByText('ចូរគណនា both two or x to the power of 2 y')).toBeTruthy();
  // Only the two formulas are typeset, which happens some time after drawing. The word "two" is a
  // plain text.
  await waitFor(() => expect(typesetTexts).toEqual(['x^2', 'y']));
});

// In a word bank the number is that of the question, its index plus one, and not a count of the
// blanks: index 2 gives 3, and no index gives 1. A chosen word takes the place of the number.
test.each([
  [{ indexField: 2 }, '.....(3).....'],
  [{}, '.....(1).....'],
  [{ indexField: 2, selectedAnswer: { text: 'runs' } }, 'runs'],
])('a blank of a word bank with %j shows %s', async (props, text) => {
  const onPress = jest.fn();
  await render(<QuestionContent textOptions={question.slice(1, 2)} fillTheBlank onPress={onPress} {...props} />);
  await fireEvent.press(screen.getByRole('button', { name: text }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a file opens from the device, and after a failure it can be tried again', async () => {
  const download = jest.spyOn(files, 'download').mockRejectedValueOnce(new Error('offline'));
  const navigate = jest.fn();
  const file = {
    key: 'f1',
    filename: 'lesson.pdf',
    name: 'Lesson',
    fileType: 'application/pdf',
    downloadUrl: 'https://school.test/a.pdf',
  };
  await render(<QuestionContent file={file} route={{ navigation: { navigate }, pdfRouteName: 'VIEW_PDF_EXAM' }} />);
  await fireEvent.press(screen.getByRole('link', { name: 'Lesson' }));
  await waitFor(() => expect(shownAlerts.at(-1)?.title).toBe('Something went wrong.'));
  // The loading cover has to be gone after a failure too, or the link could not be pressed again.
  expect(screen.queryByRole('progressbar')).toBeNull();

  download.mockResolvedValueOnce('file:///f1lesson.pdf');
  await fireEvent.press(screen.getByRole('link', { name: 'Lesson' }));
  await waitFor(() =>
    expect(navigate).toHaveBeenCalledWith('VIEW_PDF_EXAM', { data: { downloadUrl: 'file:///f1lesson.pdf' } }),
  );
});

test('a file that comes when its question is gone opens nothing', async () => {
  const navigate = jest.fn();
  const file = {
    key: 'f2',
    filename: 'b.pdf',
    name: 'Map',
    fileType: 'application/pdf',
    downloadUrl: 'https://b.test/b',
  };
  // Replaced by the promise's own `resolve` as soon as the promise is made, so the test decides
  // when the download ends.
  let arrive = (_path: string) => {};
  jest.spyOn(files, 'download').mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  const shown = await render(
    <QuestionContent file={file} route={{ navigation: { navigate }, pdfRouteName: 'VIEW_PDF_EXAM' }} />,
  );
  await fireEvent.press(screen.getByRole('link', { name: 'Map' }));
  await shown.unmount();
  arrive('file:///b.pdf');
  // A timer runs after the waiting promise callbacks. Without it the check would come too early
  // and pass even if the page were opened.
  await new Promise((resolve) => setTimeout(resolve));
  expect(navigate).not.toHaveBeenCalled();
});

test('a picture tells when it is pressed, and what is no list draws nothing', async () => {
  const onImage = jest.fn();
  const photo = { key: 'p', filename: 'a.jpg', name: 'Tree', type: 'image', downloadUrl: 'https://school.test/a.jpg' };
  const shown = await render(<QuestionContent file={photo} onImage={onImage} />);
  await fireEvent.press(screen.getByRole('button', { name: 'Tree' }));
  expect(onImage).toHaveBeenCalled();
  await shown.rerender(<QuestionContent textOptions={null} />);
  // `null` is not an array, so nothing at all is drawn, not even an empty row.
  expect(shown.toJSON()).toBeNull();
});
