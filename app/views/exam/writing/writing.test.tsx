/*
 * Runs written questions inside a whole section, with the pickers and alerts kept in memory.
 * `saved` collects the key and the answer of each save in order, so the tests compare what was
 * sent as well as what is on the screen. An answer put into `stored` acts as a change from another
 * device.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { willPick } from '@/platform/pickers/memory';
import { sectionViews, sectionViewsNew } from '../sections';
import { openSection, storedFile } from '../testKit';

const [Texts, Pieces] = [sectionViews[9], sectionViewsNew[9]];
// Stops the whole file early if a view is missing, and narrows both types for the tests below.
if (!Texts || !Pieces) throw new Error('no view');

const section = { key: 's', question: 'Write.' };
const photo = (name: string) => ({ uri: `file:///${name}`, name, type: 'image/jpeg' });
const touch = (text: string) => fireEvent.press(screen.getByText(text));

// The alerts are shared by the tests, so those of an earlier one would otherwise still be in
// `shownAlerts`.
beforeEach(clearAlerts);

test('photos go up at once and in their order', async () => {
  const { saved } = await openSection(Texts, section, [{ key: 'q' }]);
  willPick(photo('a.jpg'), photo('b.jpg'), photo('c.jpg'));
  await touch('Attach file');
  await touch('Photos');
  await waitFor(() => expect(saved).toHaveLength(1));
  // One save carries all three photos in the order in which they were picked, and no text, since
  // nothing was typed.
  expect(saved).toEqual([['q', { answerFiles: ['a.jpg', 'b.jpg', 'c.jpg'].map(storedFile) }]]);
  expect(screen.getByText('Your answer is saved')).toBeTruthy();
  expect(screen.getByText('a.jpg')).toBeTruthy();
});

test('what is typed is kept beside the files, and a file that can’t be removed comes back', async () => {
  const q = { answer: 'One', answerFiles: ['a.jpg', 'b.jpg'].map(storedFile) };
  // Only a.jpg is refused, so one removal ends in an alert and the other goes through.
  const { saved } = await openSection(Pieces, section, [{ key: 'q' }], { answers: { q }, refused: ['a.jpg'] });
  await fireEvent.changeText(screen.getByDisplayValue('One'), 'Two');
  await fireEvent.press(screen.getByLabelText('Remove a.jpg'));
  expect(shownAlerts.map(({ title }) => title)).toEqual(['The file could not be removed.']);
  await fireEvent.press(screen.getByLabelText('Remove b.jpg'));
  // Lets pending promises and the drawings they cause finish before `saved` is compared.
  await act(async () => {});
  // The first entry is the typed text, the second the list once b.jpg is gone. No entry holds
  // b.jpg alone, which is what removing a.jpg would have left.
  expect(saved).toEqual([
    ['q', { answer: 'Two' }],
    ['q', { answer: 'Two', answerFiles: [storedFile('a.jpg')] }],
  ]);
  expect(screen.getByDisplayValue('Two')).toBeTruthy();
});

test('what came from another device meanwhile is kept', async () => {
  const q = { answer: 'One', answerFiles: [storedFile('a.jpg')] };
  const { saved, stored } = await openSection(Texts, section, [{ key: 'q' }], { answers: { q } });
  const later = { answer: 'One more', answerFiles: ['a.jpg', 'b.jpg'].map(storedFile) };
  // Replaces the stored answer without touching the form, while the section is already open.
  await act(async () => void (stored.q = later));
  await touch('Submit answers');
  // `submit` reads text and files anew, so it sends the later answer and not the one that the form
  // was opened with.
  await waitFor(() => expect(saved).toEqual([['q', later]]));
  expect(screen.getByDisplayValue('One more')).toBeTruthy();
  expect(screen.getByText('b.jpg')).toBeTruthy();
});

test('who only looks reads the answer and the right one, and changes nothing', async () => {
  const answers = [{ key: 'part', name: 'First part', solution: 'First solution' }];
  const data = [{ key: 'q', answerText: 'The model', remark: '<p>A remark</p>', answers }];
  await openSection(Texts, section, data, { answers: { q: { answer: 'Mine' } }, examViewOnly: true });
  // The part and its solution have the same place in `answers`, so both are labelled "1.".
  for (const text of ['A remark', '1. First part', 'The model', '1. First solution']) {
    expect(screen.getByText(text)).toBeTruthy();
  }
  // The student's text still stands in its field, but the field takes no input.
  expect(screen.getByDisplayValue('Mine').props.editable).toBe(false);
});
