import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { List } from '@/ui/List';
import { QuestionCard } from './QuestionCard';
import { SectionFrame } from './SectionFrame';
import { TopicSheet } from './TopicSheet';
import type { QuestionKind, SectionViewProps, Writing } from './types';

/** Makes the view of a section whose questions stand one below the other. */
export const questionList = <Answer,>(writing: Writing, kind: QuestionKind<Answer>) =>
  memo(function QuestionList({ data, onPageSelected, ...frame }: SectionViewProps) {
    return (
      <SectionFrame writing={writing} {...frame}>
        <List
          rows={data}
          keyOf={({ key }) => key}
          renderRow={(question, index) => (
            <QuestionCard writing={writing} kind={kind} question={question} index={index} />
          )}
          onFirstRow={onPageSelected}
          footer={<View style={styles.belowLast} />}
        />
        <TopicSheet section={frame.section} />
      </SectionFrame>
    );
  });

/** The topic's handle covers it. */
const styles = StyleSheet.create({ belowLast: { height: 60 } });
