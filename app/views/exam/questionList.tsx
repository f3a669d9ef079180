/*
 * Builds the view for kinds of sections whose questions stand one below the other, with the look
 * from `writing` and the answering from `kind`. The result is wrapped in `memo`, so it renders
 * again only when a prop, its state or a context it reads changes.
 */
import { memo } from 'react';
import { List } from '@/ui/List';
import { QuestionCard } from './QuestionCard';
import { SectionFrame } from './SectionFrame';
import { coveredByTopic, TopicSheet } from './TopicSheet';
import type { QuestionKind, SectionViewProps, Writing } from './types';

/** Makes the view of a section that lists its questions. */
export const questionList = <Answer,>(writing: Writing, kind: QuestionKind<Answer>) =>
  memo(function QuestionList({ section, data, onPageSelected }: SectionViewProps) {
    // The section's header goes into the list as `header`, so it belongs to the list's content and
    // is not a separate block above it.
    return (
      <SectionFrame writing={writing} section={section}>
        {(top) => (
          <>
            <List
              header={top}
              rows={data}
              keyOf={({ key }) => key}
              renderRow={(question, index) => (
                <QuestionCard writing={writing} kind={kind} question={question} all={data} index={index} />
              )}
              onFirstRow={onPageSelected}
              covered={coveredByTopic(section)}
            />
            <TopicSheet section={section} />
          </>
        )}
      </SectionFrame>
    );
  });
