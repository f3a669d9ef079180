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
import { FlatList, type LayoutChangeEvent, StyleSheet, View, type ViewStyle, type ViewToken } from 'react-native';
import { THEME } from '@/foundation/theme';
import { whenLineIsBack } from '@/services/line';
import { useBottomRoom } from './bottomRoom';
import { useIsLate } from './BusySign';
import { column, useColumn } from './column';
import { EmptyState } from './EmptyState';
import { Message } from './Message';
import { Notice, OfflineIsSaid } from './Notice';
import { CardPlaceholder } from './placeholders/CardPlaceholder';
import { Fading } from './placeholders/shapes';
import { pullToRefresh, RefreshButton, type Refreshable } from './refresh';
import { RowGuard } from './RowGuard';
import { TellScrolled } from './scrolled';
import { Scroller } from './Scroller';
import { useCatchSecondTap } from './useCatchSecondTap';
import { type Reading, type Problem, problemOf } from './useLoad';
import { ignoreWhenHidden } from './ignoreWhenHidden';
import type { Follower } from './useFollowedEnd';

/** The fields of `Reading` come from `useLoad`. */
interface Props<Row> extends Reading, Refreshable {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row, index: number) => ReactElement | null;
  /** Shown while the rows are loading, if the usual placeholder does not resemble them. */
  placeholder?: ReactElement;
  /** Shown if there are no rows, in place of the usual message. */
  empty?: ReactElement;
  /** Called near the end of the list to load more rows, one call at a time. It fails if that did not work. */
  onNextPage?: () => Promise<unknown>;
  /** Stands above everything else, for example a picture. */
  top?: ReactNode;
  header?: ReactNode;
  footer?: ReactNode;
  /** For rows with little text, such as names. Wide windows show two side by side. */
  short?: boolean;
  columns?: number;
  /** Gets the index of the first visible row. */
  onFirstRow?: (index: number) => void;
  /** Starts at the bottom, like a chat. */
  inverted?: boolean;
  /** Space between two rows. Placeholders have some in any case. */
  gap?: number;
  /** The height at the lower end that is covered, for example by the handle of a sheet. */
  covered?: number;
  follower?: Follower;
  /** Lets the page scroll to a row. */
  ref?: Ref<FlatList<Row>>;
}

/** The space above the first thing that shows, as on every `Page`. */
const ABOVE = 24;
const GAP = 12;
/** When less than this part of the list's height is left below, the next page is loaded. */
const NEAR = 0.6;
/** From this width on, a column has room for two short rows. */
const ROOM_FOR_TWO = 600;

export function List<Row>({ rows, keyOf, renderRow, inverted, gap = GAP, covered = 0, ref, ...rest }: Props<Row>) {
  const bottom = useBottomRoom() + covered;
  /** Between the rows and what is above and below them. */
  const apart = gap || GAP;
  const { columns, cell } = useCells(rest, gap);
  const { problem, isPartial, placeholder, empty = <EmptyState /> } = rest;
  const loading = rest.loading || isPartial;
  const hasMore = useIsLate(!!isPartial && rows.length > 0);
  const { top, header, footer, refreshing, onRefresh, onRetry } = rest;
  const tellScrolled = useContext(TellScrolled);
  const next = useNextPage(rest.onNextPage);
  const viewability = useFirstRow(rest.onFirstRow);
  const { reach, onHeaderLayout, noteDrawn, ...measures } = useHeights(
    rows.length,
    !!(loading || refreshing),
    next.ask,
  );
  const isAwaited = !!loading && !rows.length;
  useCatchSecondTap(isAwaited);
  return (
    <FlatList
      // The number of columns can't change in an existing list. And one that started without rows would draw the first
      // ones late.
      key={`${columns} ${isAwaited}`}
      ref={ref}
      testID="list"
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => {
        noteDrawn(index);
        const row = (
          <OfflineIsSaid value={problem === 'offline'}>
            <RowGuard row={item} render={() => renderRow(item, index)} />
          </OfflineIsSaid>
        );
        return cell ? <View style={cell}>{row}</View> : row;
      }}
      numColumns={columns}
      columnWrapperStyle={cell && { gap }}
      inverted={inverted}
      renderScrollComponent={(props) => (
        <Scroller {...props} covered={bottom} onScroll={ignoreWhenHidden(props.onScroll)} />
      )}
      onScroll={({ nativeEvent }) => {
        if (!inverted) tellScrolled(nativeEvent.contentOffset.y);
        rest.follower?.onScroll(nativeEvent);
      }}
      {...measures}
      onContentSizeChange={(...size) => {
        measures.onContentSizeChange(...size);
        rest.follower?.onResize();
      }}
      {...viewability}
      // After a failure only a press on "Try again" or the returning connection loads more.
      onEndReached={() => void (next.problem || next.ask())}
      onEndReachedThreshold={NEAR}
      refreshControl={pullToRefresh({ refreshing, onRefresh })}
      style={styles.list}
      // Each row has its own space below it. With `gap` on the container, a list whose window ends between two rows
      // would draw all of them.
      ItemSeparatorComponent={<View style={{ height: gap }} />}
      windowSize={1 + 2 * reach}
      contentContainerStyle={[styles.column, { paddingTop: ABOVE - apart }]}
      ListHeaderComponentStyle={{ marginBottom: apart }}
      ListFooterComponentStyle={[{ marginTop: apart }, noAnchor]}
      ListHeaderComponent={
        <View onLayout={onHeaderLayout} style={{ gap: apart }}>
          {/* Puts a gap above the first thing in the header, as there is one above the rows if the header is empty. */}
          <View />
          {top}
          <RefreshButton refreshing={refreshing} onRefresh={onRefresh} gap={apart} />
          {rows.length > 0 && <Notice problem={problem} onRetry={onRetry} />}
          {header}
        </View>
      }
      // In an inverted list this view is turned over too.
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
          {(next.isAsking || hasMore) && (placeholder ?? <CardPlaceholder />)}
          <Notice problem={next.problem} onRetry={next.ask} />
          {footer}
        </>
      }
    />
  );
}

/** The number of columns, and the width of each. */
function useCells({ columns = 1, short }: Pick<Props<unknown>, 'columns' | 'short'>, gap: number) {
  const { column: room } = useColumn();
  const count = short && room > ROOM_FOR_TWO ? 2 : columns;
  const width = (room - 2 * THEME.BODY_HORIZONTAL - (count - 1) * gap) / count;
  return { columns: count, cell: count > 1 ? { width } : undefined };
}

/** Placeholders for the first rows. */
const FirstRows = ({ gap, cell }: { gap: number; cell?: ViewStyle }) => (
  <Fading>
    <View style={[styles.rows, { columnGap: gap, rowGap: gap || GAP }]}>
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

/** The list does not accept another callback later, so this one stays the same. */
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

/** The heights of the list that are drawn above and below what is visible. */
const REACH = 2;

function useHeights(count: number, busy: boolean, ask: () => unknown) {
  const heights = useRef({ list: 0, header: 0, content: 0 });
  /** The index of the last row that was drawn so far. */
  const drawn = useRef(-1);
  const [reach, setReach] = useState(REACH);
  // Below a header that is taller than this, the list would find no row in its range and draw all of them.
  const adapt = () => {
    const { list, header } = heights.current;
    if (list && header) setReach(Math.max(REACH, Math.ceil(header / list)));
  };

  // If the rows don't fill the list, nobody can scroll to their end, so the next page is loaded at once. The list draws
  // a few rows at a time, and only the last of them tells.
  const fill = useEffectEvent((): boolean => {
    const { list, content } = heights.current;
    const isFull = list > 0 && content > list * (1 + NEAR);
    if (!isFull && (!list || drawn.current < count - 1)) return false;
    if (!isFull) void ask();
    return true;
  });
  useEffect(() => {
    if (busy || !count) return;
    const timer = setInterval(() => fill() && clearInterval(timer), 100);
    return () => clearInterval(timer);
  }, [busy, count]);

  return {
    reach,
    noteDrawn(index: number) {
      drawn.current = Math.max(drawn.current, index);
    },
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

/**
 * While a next page is loading, the placeholder is often all that a browser sees. It would keep that in view when the
 * new rows come above it, and so push the list on to its end, page by page.
 */
const noAnchor: object = { overflowAnchor: 'none' };

const styles = StyleSheet.create({
  list: { flex: 1 },
  rows: { flexDirection: 'row', flexWrap: 'wrap' },
  whole: { width: '100%' },
  column: {
    flexGrow: 1,
    ...column,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  instead: { flexGrow: 1 },
});
