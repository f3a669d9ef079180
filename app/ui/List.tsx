import { type ReactElement, type ReactNode, type Ref, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  FlatList,
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewToken,
} from 'react-native';
import { THEME } from '@/foundation/theme';
import { whenLineIsBack } from '@/services/line';
import { Busy } from './Busy';
import { EmptyState } from './EmptyState';
import { Message } from './Message';
import { Notice } from './Notice';
import { clearOf, useBottomRoom } from './Page';
import { pullToRefresh, RefreshButton, type Refreshable } from './refresh';
import { type Reading, type Problem, problemOf } from './useLoad';
import { ignoreWhenHidden } from './ignoreWhenHidden';

/** How it stands with the rows is what `useLoad` tells. */
interface Props<Row> extends Reading, Refreshable {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** Shows while the first rows are on their way, in place of a spinner. */
  placeholder?: ReactElement;
  /** Shows when there are no rows, in place of the usual message. */
  empty?: ReactElement;
  /** Adds older rows, or fails. It is asked once at a time, when the last rows come near. */
  onNextPage?: () => Promise<unknown>;
  /** Begins at the list's very edge, such as a picture. */
  top?: ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  columns?: number;
  /** Hears which row is the first in view, from 0. */
  onFirstRow?: (index: number) => void;
  /** Starts at the bottom, as a chat does. */
  inverted?: boolean;
  /** Space between two rows. */
  gap?: number;
  /** With it, a page can scroll to a row. */
  ref?: Ref<FlatList<Row>>;
}

/** How close the last row comes before the next page is asked for, as a part of the list's height. */
const NEAR = 0.6;

const renderScroller = (props: ScrollViewProps) => (
  <ScrollView {...props} onScroll={ignoreWhenHidden(props.onScroll)} />
);

export function List<Row>({ rows, keyOf, renderRow, columns, inverted, gap = 12, ref, ...rest }: Props<Row>) {
  const bottom = useBottomRoom();
  const { loading, problem, placeholder = <Busy />, empty = <EmptyState /> } = rest;
  const { top, header, footer, refreshing, onRefresh, onRetry } = rest;
  const next = useNextPage(rest.onNextPage);
  const viewability = useFirstRow(rest.onFirstRow);
  const { reach, onHeaderLayout, ...measures } = useHeights(rows.length, !!(loading || refreshing), next.ask);
  return (
    <FlatList
      ref={ref}
      testID="list"
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => renderRow(item, index)}
      numColumns={columns}
      columnWrapperStyle={columns && columns > 1 ? { gap } : undefined}
      inverted={inverted}
      renderScrollComponent={renderScroller}
      {...measures}
      {...viewability}
      // What failed is tried again when somebody asks for it, or the line is back.
      onEndReached={() => void (next.problem || next.ask())}
      onEndReachedThreshold={NEAR}
      keyboardShouldPersistTaps="handled"
      refreshControl={pullToRefresh({ refreshing, onRefresh })}
      style={[styles.list, clearOf(bottom)]}
      // With `gap` on the column, a list whose window ends between two rows would find none there and draw all of them.
      ItemSeparatorComponent={<View style={{ height: gap }} />}
      windowSize={1 + 2 * reach}
      contentContainerStyle={[styles.column, { paddingBottom: bottom + 24 }]}
      ListHeaderComponentStyle={{ marginBottom: gap }}
      ListFooterComponentStyle={{ marginTop: gap }}
      ListHeaderComponent={
        <View onLayout={onHeaderLayout} style={{ gap }}>
          {top}
          <RefreshButton refreshing={refreshing} onRefresh={onRefresh} />
          {rows.length > 0 && <Notice problem={problem} onRetry={onRetry} />}
          {header}
        </View>
      }
      // An inverted list turns this view over with the rest.
      ListEmptyComponent={
        <View style={styles.instead}>
          {problem ? <Message kind={problem} onRetry={onRetry} /> : loading ? placeholder : empty}
        </View>
      }
      ListFooterComponent={
        <>
          {next.isAsking && <Busy />}
          <Notice problem={next.problem} onRetry={next.ask} />
          {footer}
        </>
      }
    />
  );
}

function useNextPage(load?: () => Promise<unknown>) {
  const asking = useRef(false);
  const [isAsking, setIsAsking] = useState(false);
  const [problem, setProblem] = useState<Problem>();
  const ask = async () => {
    if (!load || asking.current) return;
    asking.current = true;
    setIsAsking(true);
    setProblem(await load().then(() => undefined, problemOf));
    setIsAsking(false);
    asking.current = false;
  };
  const goOn = useEffectEvent(ask);
  useEffect(
    () => (problem ? whenLineIsBack(() => void goOn(), problem === 'offline' ? 1 : undefined) : undefined),
    [problem],
  );
  return { isAsking, problem: isAsking ? undefined : problem, ask };
}

/** What a list hears of its rows in view must stay the same function. */
function useFirstRow(tell?: (index: number) => void) {
  const latest = useRef(tell);
  useEffect(() => {
    latest.current = tell;
  });
  const [viewability] = useState(
    () =>
      tell && {
        viewabilityConfig: { viewAreaCoveragePercentThreshold: 50 },
        onViewableItemsChanged: ({ viewableItems }: { viewableItems: readonly ViewToken[] }) =>
          latest.current?.(viewableItems[0]?.index ?? 0),
      },
  );
  return viewability;
}

/** So many windows of rows are ready above and below the one in view. */
const REACH = 2;

function useHeights(count: number, busy: boolean, ask: () => unknown) {
  const heights = useRef({ list: 0, header: 0, content: 0 });
  const [reach, setReach] = useState(REACH);
  // Below a header that is taller than that, the list would find no row in reach and draw all of them.
  const adapt = () => {
    const { list, header } = heights.current;
    if (list && header) setReach(Math.max(REACH, Math.ceil(header / list)));
  };

  // Rows that don't reach far enough for somebody to come near their end ask for the next page by themselves.
  const fill = useEffectEvent(() => {
    const { list, content } = heights.current;
    if (list > 0 && content <= list * (1 + NEAR)) void ask();
  });
  useEffect(() => {
    if (busy || !count) return;
    const drawn = setTimeout(fill, 100);
    return () => clearTimeout(drawn);
  }, [busy, count]);

  return {
    reach,
    onHeaderLayout({ nativeEvent }: LayoutChangeEvent) {
      heights.current.header = nativeEvent.layout.height;
      adapt();
    },
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      heights.current.list = nativeEvent.layout.height;
      adapt();
    },
    onContentSizeChange(_width: number, height: number) {
      heights.current.content = height;
    },
  };
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  column: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 720,
    alignSelf: 'center',
    // The header has a gap below it, also when it is empty.
    paddingTop: 12,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  instead: { flexGrow: 1 },
});
