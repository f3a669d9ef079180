import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { Scroller } from '@/ui/Scroller';

interface Props {
  /** All questions are answered. */
  isDone?: boolean;
  isEmpty?: boolean;
  /** The height at the bottom that is covered. */
  covered?: number;
  children: ReactNode;
}

/** For a section whose questions belong together and are shown on one page. */
export const SectionPage = ({ isDone, isEmpty, covered = 0, children }: Props) => (
  <Scroller covered={covered} style={isDone && styles.done} contentContainerStyle={styles.content}>
    {children}
    {isEmpty && <EmptyState />}
  </Scroller>
);

const styles = StyleSheet.create({
  done: { backgroundColor: THEME.BACKGROUND_VALID },
  content: {
    ...column,
    gap: 12,
    paddingTop: 12,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
});
