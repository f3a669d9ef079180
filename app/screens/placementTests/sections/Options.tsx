import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { orderByAsc } from '@/foundation/commonUtils';
import type { Maybe, PlacementTestOption, PlacementTestQuestion } from '@/foundation/records';
import { chosenOf } from '@/stores/placementTest/choosing';
import { Answers } from '@/ui/Question';
import { Text } from '@/ui/Text';
import { OptionRow } from '@/views/questions/OptionRow';
import { type SectionProps, useTaking } from './taking';

/** An answer to choose. The keys of "True" and "False" are booleans. */
export type Option = Omit<PlacementTestOption, 'key'> & { readonly key: string | boolean };

interface Props extends SectionProps {
  question: PlacementTestQuestion;
  options: Maybe<readonly Option[]>;
  /** More than one option can be chosen. */
  isSeveral?: boolean;
  renderOption?: (option: Option, row: Row, place: number) => ReactNode;
}

/** Makes the row that can be pressed. If the option has no text, it needs a label. */
export type Row = (content: ReactNode, label?: string) => ReactNode;

const byName: NonNullable<Props['renderOption']> = ({ name }, row) => row(<Text>{name}</Text>);

/** The answers to choose from below a question. */
export function Options({ set, question, options, isSeveral = false, renderOption = byName }: Props) {
  const { choose } = useTaking();
  const ticked = chosenOf(question.studentAnswer).map(({ key }) => key as Option['key']);
  return (
    <Answers areSeveral={isSeveral} style={styles.options}>
      {orderByAsc(options, 'shuffleOrder').map((option, place) => {
        const row: Row = (content, label) => (
          <OptionRow
            marks={['check-square', 'square']}
            role={isSeveral ? 'checkbox' : 'radio'}
            isPicked={ticked.includes(option.key)}
            label={label}
            onPress={() => choose(set, question, option)}
          >
            {content}
          </OptionRow>
        );
        return <View key={String(option.key)}>{renderOption(option, row, place)}</View>;
      })}
    </Answers>
  );
}

const styles = StyleSheet.create({ options: { gap: 8 } });
