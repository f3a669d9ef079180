/*
 * Runs the view of one section with a pretend exam around it, for tests. The exam keeps its
 * answers in `stored`, an observable object, so a view that observes its answer follows both its
 * own saves and changes that a test makes directly. Each save also goes into `saved`, and each
 * request for the sheet into `opened`, where the test makes the choice itself. `openSection` has
 * to be awaited before the screen is checked.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import { configure, observable } from 'mobx';
import type { ComponentType, ContextType } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { AttachedFile, QuestionCopy, SectionCopy } from '@/foundation/records';
import { phone } from '@/ui/testKit';
import type { RunningExam, SectionViewProps } from './types';
import { ExamContext } from './useExam';

// Saving changes `stored` outside of a MobX action, and so may a test. Without this setting MobX
// would warn about it.
configure({ enforceActions: 'never' });

interface Stored {
  /** The stored answers, by the key of the question. */
  readonly answers?: Readonly<Record<string, unknown>>;
  readonly examViewOnly?: boolean;
  /** Names of files whose removal fails. */
  readonly refused?: readonly string[];
}

/**
 * True for an object with an `answer` field, even if that is empty. Plain values and lists of
 * picks are not, and replace what was stored.
 */
const isText = (answer: unknown): answer is object => typeof answer === 'object' && !!answer && 'answer' in answer;

/**
 * One name fills all four fields, so a test can recognise a file by whichever of them is used.
 */
export const storedFile = (name: string): AttachedFile => ({ key: name, name, filename: name, downloadUrl: name });

/**
 * Shows the view of a section. `saved` lists each saved answer, and `opened` each list of answers to choose from.
 * Change `stored` to act as another device.
 */
export async function openSection(
  View: ComponentType<SectionViewProps>,
  section: Partial<SectionCopy>,
  data: readonly Partial<QuestionCopy>[],
  { answers = {}, examViewOnly = false, refused = [] }: Stored = {},
) {
  const saved: (readonly [question: string, answer: unknown])[] = [];
  const opened: { readonly answers: readonly unknown[]; choose(answer: unknown): void }[] = [];
  // A copy, so the caller's `answers` stay as they were. With `deep: false` the values are kept as
  // they are and not turned into observables, so a change has to replace a whole answer.
  const stored: Record<string, unknown> = observable({ ...answers }, {}, { deep: false });
  const save: RunningExam['saveStudentAnswer'] = async ({ key }, answer) => {
    // Records what the view sent, before it is merged. If a text "a" with one file is stored and
    // `{ answer: "b" }` is saved, `saved` gets just the text, while `stored` has "b" and still the
    // file.
    saved.push([key, answer]);
    // Only the text of a written answer is replaced.
    stored[key] = isText(answer) ? { ...(stored[key] as object), ...answer } : answer;
    return { sent: true, failedFiles: [] };
  };
  // Reads the files at the time of the change and saves the whole record again, so an existing
  // text survives a change of files.
  const change = (question: QuestionCopy, make: (files: readonly AttachedFile[]) => readonly AttachedFile[]) => {
    const now = stored[question.key] as { readonly answerFiles?: readonly AttachedFile[] } | undefined;
    return save(question, { ...now, answerFiles: make(now?.answerFiles ?? []) });
  };
  const exam: RunningExam = {
    examViewOnly,
    answerOf: ({ key }) => stored[key],
    storedAnswer: ({ key }) => ({ answer: stored[key] }),
    saveStudentAnswer: save,
    // Typed text is saved at once, wrapped in an object, so that it merges with the files already
    // there.
    typeStudentAnswer(question, answer) {
      void save(question, { answer });
    },
    attachFiles: (question, picked) =>
      change(question, (files) => [...files, ...picked.map(({ name }) => storedFile(name))]),
    // A refused name reports that nothing was sent, and leaves both `stored` and `saved`
    // unchanged. Otherwise each file with that name goes.
    removeAnswerFile: async (question, { name = '' }) =>
      refused.includes(name)
        ? { sent: false, failedFiles: [] }
        : change(question, (files) => files.filter((file) => file.name !== name)),
    isOver: () => false,
    uploadStatus: () => {},
    // No sheet appears. The choice happens when the test calls `choose`.
    fetchSelectOpenModal: (choose, from) =>
      void opened.push({ answers: from, choose: (answer) => choose(answer as Parameters<typeof choose>[0]) }),
    onViewImage: () => {},
  };
  // `addListener` returns a function because callers use it to stop listening.
  const navigation = { navigate: () => {}, addListener: () => () => {} } as unknown as ContextType<
    typeof NavigationContext
  >;
  await render(
    <SafeAreaProvider initialMetrics={phone}>
      <NavigationContext.Provider value={navigation}>
        <ExamContext.Provider value={exam}>
          <View section={section as SectionCopy} data={data as readonly QuestionCopy[]} onPageSelected={() => {}} />
        </ExamContext.Provider>
      </NavigationContext.Provider>
    </SafeAreaProvider>,
  );
  // Waits for the stored answers.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  // These are the live objects, so they go on filling as the test presses and chooses.
  return { saved, opened, stored };
}
