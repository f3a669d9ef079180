import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import {
  FlatList,
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewStyle,
  type ViewToken,
} from 'react-native';
import { THEME } from '@/foundation/theme';
import { whenLineIsBack } from '@/services/line';
import { column, useColumn } from './column';
import { EmptyState } from './EmptyState';
import { Message } from './Message';
import { Notice } from './Notice';
import { clearOf, useBottomRoom } from './Page';
import { CardPlaceholder } from './placeholders/CardPlaceholder';
import { Fading } from './placeholders/shapes';
import { pullToRefresh, RefreshButton, type Refreshable } from './refresh';
import { TellScrolled } from './scrolled';
import { type Reading, type Problem, problemOf } from './useLoad';
import { ignoreWhenHidden } from './ignoreWhenHidden';

/** How it stands with the rows is what `useLoad` tells. */
interface Props<Row> extends Reading, Refreshable {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** Shows while rows are on their way, where the usual shapes are too unlike them. */
  placeholder?: ReactElement;
  /** Shows when there are no rows, in place of the usual message. */
  empty?: ReactElement;
  /** Adds older rows, or fails. It is asked once at a time, when the last rows come near. */
  onNextPage?: () => Promise<unknown>;
  /** Begins at the list's very edge, such as a picture. */
  top?: ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  /** Rows of a few words, such as names. Where there is room, two stand side by side. */
  short?: boolean;
  columns?: number;
  /** Hears which row is the first in view, from 0. */
  onFirstRow?: (index: number) => void;
  /** Starts at the bottom, as a chat does. */
  inverted?: boolean;
  /** Space between two rows. */
  gap?: number;
  /** How much of its lower edge something lies over, such as a sheet's handle. */
  covered?: number;
  /** With it, a page can scroll to a row. */
  ref?: Ref<FlatList<Row>>;
}

/** How close the last row comes before the next page is asked for, as a part of the list's height. */
const NEAR = 0.6;
/** So wide a column takes two short rows side by side. */
const ROOM_FOR_TWO = 600;

const renderScroller = (props: ScrollViewProps) => (
  <ScrollView {...props} onScroll={ignoreWhenHidden(props.onScroll)} />
);

export function List<Row>({ rows, keyOf, renderRow, inverted, gap = 12, covered = 0, ref, ...rest }: Props<Row>) {
  const bottom = useBottomRoom() + covered;
  const { columns, cell } = useCells(rest, gap);
  const { loading, problem, placeholder, empty = <EmptyState /> } = rest;
  const { top, header, footer, refreshing, onRefresh, onRetry } = rest;
  const tellScrolled = useContext(TellScrolled);
  const next = useNextPage(rest.onNextPage);
  const viewability = useFirstRow(rest.onFirstRow);
  const { reach, onHeaderLayout, ...measures } = useHeights(rows.length, !!(loading || refreshing), next.ask);
  return (
    <FlatList
      // It cannot change its columns while it stands. One that began without rows draws the first ones late.
      key={`${columns} ${loading && !rows.length}`}
      ref={ref}
      testID="list"
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item, index }) =>
        cell ? <View style={cell}>{renderRow(item, index)}</View> : renderRow(item, index)
      }
      numColumns={columns}
      columnWrapperStyle={cell && { gap }}
      inverted={inverted}
      renderScrollComponent={renderScroller}
      onScroll={({ nativeEvent }) => void (inverted || tellScrolled(nativeEvent.contentOffset.y))}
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
          {problem ? (
            <Message kind={problem} onRetry={onRetry} />
          ) : loading ? (
            (placeholder ?? <FirstRows gap={gap} cell={cell} />)
          ) : (
            empty
          )}
        </View>
      }
      ListFooterComponent={
        <>
          {next.isAsking && (placeholder ?? <CardPlaceholder />)}
          <Notice problem={next.problem} onRetry={next.ask} />
          {footer}
        </>
      }
    />
  );
}

/** How many rows stand side by side, and how wide each is then. */
function useCells({ columns = 1, short }: Pick<Props<unknown>, 'columns' | 'short'>, gap: number) {
  const { column: room } = useColumn();
  const count = short && room > ROOM_FOR_TWO ? 2 : columns;
  const width = (room - 2 * THEME.BODY_HORIZONTAL - (count - 1) * gap) / count;
  return { columns: count, cell: count > 1 ? { width } : undefined };
}

/** Stands for the first rows. */
const FirstRows = ({ gap, cell }: { gap: number; cell?: ViewStyle }) => (
  <Fading>
    <View style={[styles.rows, { gap }]}>
      {[1, 2, 3, 4, 5, 6].map((row) => (
        <View key={row} style={cell ?? styles.whole}>
          <CardPlaceholder />
        </View>
      ))}
    </View>
  </Fading>
);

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
  rows: { flexDirection: 'row', flexWrap: 'wrap' },
  whole: { width: '100%' },
  column: {
    flexGrow: 1,
    ...column,
    // The header has a gap below it, also when it is empty.
    paddingTop: 12,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  instead: { flexGrow: 1 },
});
