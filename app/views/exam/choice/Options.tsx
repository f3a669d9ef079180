import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { ExamOption, Maybe } from '@/foundation/records';
import type { IconName } from '@/ui/Icon';
import { Answers } from '@/ui/Question';
import { OptionRow } from '../../questions/OptionRow';
import type { AnswerProps } from '../types';
import { useExam } from '../useExam';

export type Picks = readonly ExamOption[];

/** How many options can be picked at once. */
export const limitOf = (options: Maybe<readonly ExamOption[]>) =>
  (options ?? []).filter(({ isCorrect }) => isCorrect).length;

/** The picks after a touch on an option: it is removed if it was picked, otherwise it is added at the end. */
export function pick(picks: Maybe<Picks>, option: ExamOption, makeRoom: (picks: Picks) => Maybe<Picks>) {
  const now = picks ?? [];
  if (now.some(({ key }) => key === option.key)) return now.filter(({ key }) => key !== option.key);
  const others = makeRoom(now);
  return others ? [...others, option] : picks;
}

interface Props extends AnswerProps<Picks> {
  /** The icons in front of options that are picked and not picked. */
  marks: readonly [picked: IconName, free: IconName];
  role: 'radio' | 'checkbox';
  onPick: (option: ExamOption) => void;
  renderOption: (option: ExamOption) => ReactNode;
}

export function Options({ question, answer, marks, role, disabled, onPick, renderOption }: Props) {
  const { examViewOnly } = useExam();
  return (
    <Answers areSeveral={role === 'checkbox'} style={styles.options}>
      {question.answers?.map((option) => (
        <OptionRow
          key={option.key}
          marks={marks}
          role={role}
          isPicked={!!answer?.some(({ key }) => key === option.key)}
          isRight={examViewOnly && !!option.isCorrect}
          disabled={disabled}
          onPress={() => onPick(option)}
          label={option.file?.name ?? undefined}
          picture={option.file && renderOption(option)}
        >
          {!option.file && renderOption(option)}
        </OptionRow>
      ))}
    </Answers>
  );
}

const styles = StyleSheet.create({ options: { gap: 8 } });
