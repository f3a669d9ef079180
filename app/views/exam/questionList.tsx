import { memo } from 'react';
import { List } from '@/ui/List';
import { QuestionCard } from './QuestionCard';
import { SectionFrame } from './SectionFrame';
import { coveredByTopic, TopicSheet } from './TopicSheet';
import type { QuestionKind, SectionViewProps, Writing } from './types';

/** Makes the view of a section that lists its questions. */
export const questionList = <Answer,>(writing: Writing, kind: QuestionKind<Answer>) =>
  memo(function QuestionList({ data, onPageSelected, ...frame }: SectionViewProps) {
    return (
      <SectionFrame writing={writing} {...frame}>
        <List
          rows={data}
          keyOf={({ key }) => key}
          renderRow={(question, index) => (
            <QuestionCard writing={writing} kind={kind} question={question} all={data} index={index} />
          )}
          onFirstRow={onPageSelected}
          covered={coveredByTopic(frame.section)}
        />
        <TopicSheet section={frame.section} />
      </SectionFrame>
    );
  });
