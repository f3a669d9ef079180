import { observer } from 'mobx-react-lite';
import type { ReactNode, Ref } from 'react';
import { type ScrollView, StyleSheet } from 'react-native';
import type { Keyed } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import type { ExerciseVisit } from '@/stores/english/ExerciseVisit';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { Pager } from '@/ui/Pager';
import { Scroller } from '@/ui/Scroller';

export interface PageProps<Item extends Keyed, Given> {
  visit: ExerciseVisit<Item, Given>;
  item: Item;
  place: number;
  /** False for the pages beside the visible one, which must not show its answer. */
  isShown: boolean;
}

interface Props<Item extends Keyed, Given> {
  visit: ExerciseVisit<Item, Given>;
  /** Swiping is not possible. */
  locked?: boolean;
  /** Has to return an observer, since it reads from the visit. */
  renderItem: (page: PageProps<Item, Given>) => ReactNode;
}

/** The items of an exercise, one on each page. */
export const ExercisePages = observer(function ExercisePages<Item extends Keyed, Given>(props: Props<Item, Given>) {
  const { visit, locked, renderItem } = props;
  const { items, page } = visit;
  if (!items.length) return <EmptyState />;
  return (
    <Pager
      items={items}
      page={page}
      onPage={visit.show}
      locked={locked}
      keyOf={({ key }) => key}
      renderPage={(item, place) => renderItem({ visit, item, place, isShown: place === page })}
    />
  );
});

interface ScrollProps {
  ref?: Ref<ScrollView>;
  /** The height at the bottom that is covered. */
  covered?: number;
  children: ReactNode;
}

export const ExerciseScroll = ({ ref, covered = 0, children }: ScrollProps) => (
  <Scroller ref={ref} covered={covered} contentContainerStyle={styles.content}>
    {children}
  </Scroller>
);

const styles = StyleSheet.create({
  content: { ...column, gap: 16, paddingTop: 20, paddingHorizontal: THEME.BODY_HORIZONTAL },
});
