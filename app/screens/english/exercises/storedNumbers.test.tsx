import { screen, waitFor } from '@testing-library/react-native';
import { put } from '@/stores/testKit';
import { open } from '../../testKit';
import { SentenceCompletionGrammarScreen } from './completion';
import HangmanScreen from './HangmanScreen';
import { WordPronunciationScreen } from './speaking';

const block = [{ name: 'In' }, { name: 'which', isFill: true }, { name: 2027 }];

// Loading animations would go on after the tests.
beforeAll(() => jest.useFakeTimers());

test.each([
  ['word_pronunciation', WordPronunciationScreen, { words: [{ key: 'q', word: 2027 }] }],
  ['sentence_completion', SentenceCompletionGrammarScreen, { questions: [{ key: 'q', block }] }],
  ['hangman', HangmanScreen, { questions: [{ key: 'q', question: 'Next year', answer: 2027 }] }],
])('an exercise opens if its texts are stored as numbers: %s', async (activityTypeKey, Screen, fields) => {
  await put({ 'resource_activities/a': { key: 'a', activityTypeKey, ...fields } });
  await open(Screen, { chosen: { selectedActivityKey: 'a', activityTypeKey, selectLesson: { key: 'grammar' } } });
  await waitFor(() => expect(screen.getAllByText(/2027|2 0 2 7/)).not.toEqual([]));
});
