import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { school } from '@/platform/cloud/memory';
import { documentRef } from '@/platform/cloud/values';
import { put } from '@/stores/testKit';
import { open } from '../testKit';
import ListActivitiesBySkillScreen from './ListActivitiesBySkillScreen';
import ModuleByLessonScreen from './ModuleByLessonScreen';

const level = 'resource_programs/path/levels/explorer';
const own = 'students/reader/admissions/a1/levels/explorer';
const account = {
  key: 'reader',
  currentAdmissionKey: 'a1',
  currentLevelKey: 'explorer',
  currentLevelRef: documentRef(level),
};
const module = (activityTypeKey: string, activityTypeName: string, skillKey: string, skillName: string) => ({
  ...{ key: `module_${activityTypeKey}`, defaultActivityKey: activityTypeKey, lessonName: 'On the river' },
  ...{ activityTypeKey, activityTypeName, skillKey, skillName },
});
const moduleRef = [
  module('rewording', 'Rewording', 'grammar', 'Grammar'),
  module('hangman', 'Hangman', 'vocabulary', 'Vocabulary'),
  module('dictation', 'Dictation', 'listening', 'Listening'),
];

beforeAll(() =>
  put({
    [`${level}/lessons/1`]: { key: '1', moduleRef },
    [`${level}/skills/grammar`]: { key: 'grammar', moduleRef: moduleRef.slice(0, 1) },
    [`${own}/lessons/1`]: {
      activityDetailRef: [
        { key: 'rewording', totalCompleted: 100, totalCorrect: 66.7 },
        { key: 'hangman', totalCompleted: 50, totalCorrect: 12.5 },
      ],
    },
    [`${own}/skills/grammar`]: {
      activityDetailRef: [{ key: 'module_rewording', totalCompleted: 100, totalCorrect: 60 }],
    },
  }),
);

async function openList(List: typeof ModuleByLessonScreen, selectLesson: { key: string; name: string } | null) {
  const page = await open(List);
  await act(async () => Object.assign(page.student, { uid: 'reader', account, selectLesson }));
  return page;
}

test('a lesson tells how far each of its exercises is, and opens them', async () => {
  const { student, opened } = await openList(ModuleByLessonScreen, { key: '1', name: 'On the river' });
  await waitFor(() => expect(screen.getByText('50% completed')).toBeTruthy());
  for (const text of ['1. Rewording', 'Grammar 67%', '67%', 'Vocabulary 13%', '13%', 'Listening 0%'])
    expect(screen.getByText(text)).toBeTruthy();
  expect(screen.queryByText('0%')).toBeNull();

  await act(async () => put({ [`${own}/lessons/1`]: { activityDetailRef: [] } }));
  await waitFor(() => expect(screen.getByText('0% completed')).toBeTruthy());
  await fireEvent.press(screen.getByRole('button', { name: /2. Hangman/ }));
  expect(student.selectedActivityKey).toBe('hangman');
  expect(opened).toHaveLength(1);
});

test('a skill keeps its list when a lesson was open above it', async () => {
  const grammar = { key: 'grammar', name: 'Grammar' };
  const { student } = await openList(ListActivitiesBySkillScreen, grammar);
  await waitFor(() => expect(screen.getByText('On the river 60%')).toBeTruthy());
  await act(async () => Object.assign(student, { selectLesson: { key: '1', name: 'On the river' } }));
  expect(screen.getByRole('heading', { name: 'Grammar' })).toBeTruthy();
  await fireEvent.press(screen.getByRole('button', { name: /Rewording/ }));
  expect(student.selectLesson).toEqual(grammar);
});

test('a list that closes before its exercises have come watches nothing any more', async () => {
  const { student } = await openList(ModuleByLessonScreen, null);
  await waitFor(() => expect(screen.getByText(/no content/)).toBeTruthy());
  const before = school.documents.watched;
  school.faults = { ...school.faults, readDelayMs: 100 };
  await act(async () => Object.assign(student, { selectLesson: { key: '1', name: 'On the river' } }));
  await screen.unmount();
  await new Promise((resolve) => setTimeout(resolve, 400));
  school.faults = { ...school.faults, readDelayMs: 0 };
  expect(school.documents.watched).toBe(before);
  expect(student.loadingModules).toBe(false);
});
