import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';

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
  <ScrollView
    keyboardShouldPersistTaps="handled"
    style={isDone && styles.done}
    contentContainerStyle={[styles.content, { paddingBottom: covered + 24 }]}
  >
    {children}
    {isEmpty && <EmptyState />}
  </ScrollView>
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
