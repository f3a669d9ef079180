import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PlacementTestQuestion } from '@/foundation/records';
import { useTestRun } from '@/stores/placementTest';
import type { SheetHandle } from '@/ui/BottomSheet';
import { rootNavigation } from '@/ui/navigation';
import { QuestionContent } from '@/ui/QuestionContent';
import { Text } from '@/ui/Text';
import { ChoiceSheet } from './ChoiceSheet';
import { firstFile, PlayingContext, type Taking, TakingContext } from './sections/taking';
import { useClip } from './useClip';

interface Offered {
  readonly question?: ReactNode;
  readonly entries: readonly object[];
  readonly isHeard: boolean;
  readonly choose: (entry: object) => void;
}

/**
 * Provides the actions for the sections of a test: answer, choose from a sheet, play a recording, enlarge a picture.
 */
export function TakingPart({ children }: { children: ReactNode }) {
  const run = useTestRun();
  const sheet = useRef<SheetHandle>(null);
  const [offered, setOffered] = useState<Offered>({ entries: [], isHeard: false, choose: () => {} });
  const { isPlaying, play } = useClip();
  const [taking] = useState((): Taking => {
    const open = (more: Offered) => {
      setOffered(more);
      sheet.current?.open();
    };
    return {
      choose: run.studentSelectedAnswer,
      offer: (set, question, entries, fieldKey) =>
        open({
          question: fieldKey ? <FieldNumber entries={entries} fieldKey={fieldKey} /> : <Question question={question} />,
          entries,
          isHeard: false,
          choose: (entry) => run.studentSelectedAnswer(set, question, entry, fieldKey),
        }),
      async listen(set, question) {
        if (!(await play(firstFile(question.files)))) return;
        const choose = (entry: object) => run.studentSelectedAnswer(set, question, entry);
        open({ entries: set.questions, isHeard: true, choose });
      },
      // The viewer skips files without a type.
      viewImage: (file) => rootNavigation.navigate('VIEW_BIG_IMAGE', { data: [{ ...file, type: 'image' }], index: 0 }),
    };
  });
  return (
    <TakingContext value={taking}>
      <PlayingContext value={isPlaying}>
        <View style={styles.window}>{children}</View>
      </PlayingContext>
      <ChoiceSheet
        modalRef={sheet}
        question={offered.question}
        entries={offered.entries}
        isHeard={offered.isHeard}
        onChoose={(entry) => {
          offered.choose(entry);
          sheet.current?.close();
        }}
      />
    </TakingContext>
  );
}

const Question = ({ question: { textQuestions, shuffleOrder } }: { question: PlacementTestQuestion }) => (
  <QuestionContent fillTheBlank textOptions={textQuestions} indexField={shuffleOrder} />
);

/** Each field has the place of its own answer. */
const FieldNumber = ({ entries, fieldKey }: { entries: readonly object[]; fieldKey: string }) => (
  <Text kind="strong">{`${entries.findIndex((entry) => 'key' in entry && entry.key === fieldKey) + 1}.`}</Text>
);

const styles = StyleSheet.create({ window: { flex: 1 } });
