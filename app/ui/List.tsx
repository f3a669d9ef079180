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
import { strings } from '@/foundation/translator';
import { Busy } from './Busy';
import { Button } from './Button';
import { EmptyState } from './EmptyState';
import { Message } from './Message';
import { clearOf, useBottomRoom } from './Page';
import { pullToRefresh, RefreshButton, type Refreshable } from './refresh';
import { Text } from './Text';
import { ignoreWhenHidden } from './ignoreWhenHidden';

interface Props<Row> extends Refreshable {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** Nothing is known yet. */
  loading?: boolean;
  /** Why the rows are missing, or may be old. */
  problem?: 'failed' | 'offline';
  /** Reads the rows again after a problem. Usually that is what refreshes them. */
  onRetry?: () => unknown;
  /** Shows when there are no rows, in place of the usual message. */
  empty?: ReactElement;
  /** Adds older rows. It is asked once at a time, when the last rows come near, and fails or answers `false`. */
  onNextPage?: () => unknown;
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

const renderScroller = (props: ScrollViewProps) => (
  <ScrollView {...props} onScroll={ignoreWhenHidden(props.onScroll)} />
);

export function List<Row>({ rows, keyOf, renderRow, columns, inverted, gap = 12, ref, ...rest }: Props<Row>) {
  const bottom = useBottomRoom();
  const { loading, problem, empty, top, header, footer, refreshing, onRefresh, onRetry = onRefresh } = rest;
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
      // What failed is tried again when somebody asks for it.
      onEndReached={() => void (next.state === 'failed' || next.ask())}
      onEndReachedThreshold={0.6}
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
          {problem && rows.length > 0 && <OldRows onRetry={onRetry} />}
          {header}
        </View>
      }
      ListEmptyComponent={
        loading ? <Busy /> : problem ? <Message kind={problem} onRetry={onRetry} /> : (empty ?? <EmptyState />)
      }
      ListFooterComponent={
        <>
          {next.state === 'loading' && <Busy />}
          {next.state === 'failed' && (
            <Button title={strings('tryAgain')} variant="quiet" icon="refresh-cw" onPress={next.ask} />
          )}
          {footer}
        </>
      }
    />
  );
}

function useNextPage(load?: () => unknown) {
  const asking = useRef(false);
  const [state, setState] = useState<'idle' | 'loading' | 'failed'>('idle');
  const ask = async () => {
    if (!load || asking.current) return;
    asking.current = true;
    setState('loading');
    try {
      setState((await load()) === false ? 'failed' : 'idle');
    } catch {
      setState('failed');
    } finally {
      asking.current = false;
    }
  };
  return { state, ask };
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

  // Nobody can scroll to the end of rows that all fit in. So these ask for the next page by themselves.
  const fill = useEffectEvent(() => {
    const { list, content } = heights.current;
    if (list > 0 && content <= list + 1) void ask();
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

const OldRows = ({ onRetry }: { onRetry?: () => unknown }) => (
  <View role="alert" style={styles.old}>
    <Text kind="label" style={styles.grow}>
      {strings('savedCopy')}
    </Text>
    {onRetry && <Button title={strings('tryAgain')} variant="quiet" onPress={onRetry} />}
  </View>
);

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
  old: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.ANSWER_BG,
  },
  grow: { flex: 1, paddingVertical: 10 },
});
