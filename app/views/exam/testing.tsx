/*
 * Renders one section view for a test, inside a pretend exam that records instead of storing.
 * Answers come from the fixed `answers` object through a promise, and what the view saves goes to
 * `saved` without being written back. Lists for the sheet are collected in `opened`, so a test
 * chooses by calling `choose` on one of them.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import type { ComponentType, ContextType } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { QuestionCopy, SectionCopy } from '@/foundation/records';
import { phone } from '@/ui/testing';
import type { RunningExam, SectionViewProps } from './types';
import { ExamContext } from './useExam';

interface Stored {
  /** By the key of the question. */
  readonly answers?: Readonly<Record<string, unknown>>;
  readonly examViewOnly?: boolean;
}

/** Shows the view of a section. `saved` tells each answer that it saved, `opened` what it offered to choose from. */
export async function openSection(
  View: ComponentType<SectionViewProps>,
  section: Partial<SectionCopy>,
  data: readonly Partial<QuestionCopy>[],
  { answers = {}, examViewOnly = false }: Stored = {},
) {
  // One list for both ways of saving, in the order of the calls, so a test can compare the whole
  // sequence.
  const saved: (readonly [question: string, answer: unknown])[] = [];
  const opened: { readonly answers: readonly unknown[]; choose(answer: unknown): void }[] = [];
  const exam: RunningExam = {
    examViewOnly,
    // Being async, it delivers even a known answer after the first render, which is why the
    // function waits before it returns. A question without an entry gets undefined.
    fetchStudentAnswer: async ({ key }) => ({ studentAnswer: answers[key] }),
    // Reports success each time, so a view under test does not meet a failed save here.
    async saveStudentAnswer({ key }, answer) {
      saved.push([key, answer]);
      return { sent: true, failedFiles: [] };
    },
    // Records the bare text, with no object around it.
    typeStudentAnswer: ({ key }, text) => void saved.push([key, text]),
    // Gives back no files and no failures, whatever was picked.
    uploadExamFiles: async () => ({ files: [], failedFiles: [] }),
    uploadStatus: () => {},
    // `void` drops the new length that `push` returns. The cast lets a test pass any value as its
    // choice.
    fetchSelectOpenModal: (choose, from) =>
      void opened.push({ answers: from, choose: (answer) => choose(answer as Parameters<typeof choose>[0]) }),
    onViewImage: () => {},
  };
  const navigation = { navigate: () => {} } as unknown as ContextType<typeof NavigationContext>;
  await render(
    <SafeAreaProvider initialMetrics={phone}>
      <NavigationContext.Provider value={navigation}>
        <ExamContext.Provider value={exam}>
          <View
            section={section as SectionCopy}
            data={data as readonly QuestionCopy[]}
            isLastSection={false}
            onMoveQuestion={() => {}}
            onSubmit={() => {}}
            onPageSelected={() => {}}
          />
        </ExamContext.Provider>
      </NavigationContext.Provider>
    </SafeAreaProvider>,
  );
  // The stored answers arrive.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  // Both arrays keep growing after the return, so a test can hold on to them and check them after
  // each step.
  return { saved, opened };
}
