import { fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { ClassMaterial, CourseLesson } from '@/foundation/records';
import { SENT } from '@/foundation/outbox';
import { LessonBookView } from './LessonBookView';
import { LessonView } from './LessonView';

const lesson: CourseLesson = { key: 'triangles', title: 'Triangles', questions: [{ key: 'longest side' }] };
const material: ClassMaterial = { key: 'assigned', page_key: 1, exclude: false, point: 10, lesson };

const nothing = () => {};
const device = { id: 'draft', follow: () => () => {}, keep: nothing };
const writing = { send: async () => SENT, refused: [], onDone: nothing, device };
const talk = { reading: {}, comments: [], writing, goBack: nothing };
const phone = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };
const draw = (view: React.ReactElement) => render(<SafeAreaProvider initialMetrics={phone}>{view}</SafeAreaProvider>);

const previewFile = jest.fn();
const open = (selectedTopic: ClassMaterial, reader: Partial<React.ComponentProps<typeof LessonView>> = {}) =>
  draw(
    <LessonView
      {...talk}
      selectedTopic={selectedTopic}
      previewFile={previewFile}
      onPlayVideoAndroid={nothing}
      onTakeQuiz={nothing}
      {...reader}
    />,
  );

const button = (name: string) => screen.queryByRole('button', { name });

test.each([
  ['a student', {}, { exercise: true, box: true }],
  ['a parent', { parentAccount: true }, { exercise: false, box: false }],
  ['a lecturer', { isTeacher: true }, { exercise: false, box: true }],
])('%s sees what the exercise counts', async (_who, reader, { exercise, box }) => {
  const dates = { expire_date: new Date(2026, 0, 6), due_date: new Date(2026, 0, 2) };
  await open({ ...material, ...dates }, reader);
  expect(screen.getByText('10 Point')).toBeTruthy();
  expect(screen.getByText('Due Date : January 6, 2026')).toBeTruthy();
  expect(!!button('Exercise')).toBe(exercise);
  expect(!!screen.queryByPlaceholderText('Write a comment...')).toBe(box);
});

test.each([
  ['a material, which has no exercise', { exclude: undefined }, null],
  ['a lesson without its exercise', { exclude: true }, null],
  ['an exercise without points', { point: 0 }, 'Ungraded'],
])('%s', async (_what, changes, points) => {
  await open({ ...material, ...changes });
  expect(screen.queryByText(/\d Point$|Ungraded/)?.props.children ?? null).toBe(points);
  expect(!!button('Exercise')).toBe(points !== null);
});

test('attached files take the place of the main one, and each is told from others of its name', async () => {
  const files = [
    { key: 'file1', type: 'application', name: 'plan.pdf', downloadUrl: 'https://school.example/1', fileSize: 2048 },
    { key: 'file2', type: 'video', name: 'flight.mp4', downloadUrl: 'https://school.example/2' },
  ];
  const main = { fileName: 'slides.pdf', fileDetail: { type: 'application', name: 'slides.pdf' } };
  await open({ ...material, lesson: { ...lesson, ...main, files } });
  expect(screen.queryByText('slides.pdf')).toBeNull();
  expect(screen.getByText('Download below')).toBeTruthy();
  expect(screen.getByText('2 KB')).toBeTruthy();
  const [plan, flight, ...others] = screen.getAllByRole('button', { name: 'Download' });
  expect(others).toEqual([]);
  await fireEvent.press(plan!);
  await fireEvent.press(flight!);
  expect(previewFile.mock.calls).toEqual([
    [{ key: 'file1', fileName: 'plan.pdf', downloadUrl: 'https://school.example/1' }],
    [{ key: 'file2', fileName: 'flight.mp4', downloadUrl: 'https://school.example/2' }],
  ]);
});

test.each([
  ['https://school.example/triangles', 1],
  ['ចំណាំ:អានទំព័រទី១មុនថ្នាក់', 0],
])('the description %s holds links: %d', async (description, links) => {
  await open({ ...material, lesson: { ...lesson, description } });
  expect(screen.queryAllByRole('link')).toHaveLength(links);
});

const done = { key: 'result', studentKey: 'rithy', endDate: new Date(), subActivityKey: [], subActivityRef: [] };

test.each([
  ['a student', {}, true, 1],
  ['a student who has done it', { exerciseAnswer: { ...done, totalCorrect: 0, totalCompleted: 0 } }, false, 0],
  ['a parent', { parentAccount: true }, true, 0],
])('the exercise of a book: %s', async (_who, reader, isEnabled, opened) => {
  const takeQuiz = jest.fn();
  await draw(
    <LessonBookView
      {...talk}
      selectedTopic={material}
      onRead={nothing}
      onShare={nothing}
      onTakeQuiz={takeQuiz}
      {...reader}
    />,
  );
  const [exercise] = screen.getAllByRole('button', { name: 'Exercise' });
  expect(exercise!.props.accessibilityState?.disabled ?? exercise!.props['aria-disabled'] ?? false).toBe(!isEnabled);
  await fireEvent.press(exercise!);
  expect(takeQuiz).toHaveBeenCalledTimes(opened);
});
