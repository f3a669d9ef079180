import { Component, createContext, type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { type GestureResponderEvent, Platform, type StyleProp, View, type ViewStyle } from 'react-native';
import { type Place, TOO_SOON } from '@/platform/taps/rule';
import { FOCUSABLE } from './pageFocus';

/** Phones too give views this type, as far as it is used here. */
type Row = HTMLElement;

type Places = ReadonlyMap<Row, ReturnType<Row['getBoundingClientRect']>>;

const placesOf = (rows: Iterable<Row>): Places => new Map([...rows].map((row) => [row, row.getBoundingClientRect()]));

/** Where the rows stood before and after a change. */
interface Change {
  readonly before: Places;
  after?: Places;
}

interface Props {
  /** A list that draws each row in a `ShiftingRow`. */
  children: ReactNode;
}

/**
 * For a list that others change too, so that its rows move under a finger. A tap does nothing if it was meant for the
 * row that stood there just before. When the row with the focus is removed, the next one gets it.
 */
export class ShiftingRows extends Component<Props> {
  readonly rows = new Set<Row>();
  /** Those of the last moment. */
  private readonly changes = new Set<Change>();

  getSnapshotBeforeUpdate() {
    const change: Change = { before: placesOf(this.rows) };
    this.changes.add(change);
    setTimeout(() => this.changes.delete(change), TOO_SOON);
    // Only when it draws the next frame does a browser scroll to keep what can be seen in its place.
    requestAnimationFrame(() => setTimeout(() => (change.after = placesOf(this.rows))));
    return Platform.OS === 'web' ? focusIn([...this.rows]) : null;
  }

  componentDidUpdate(_props: Props, _state: unknown, focus: ReturnType<typeof focusIn>) {
    if (!focus || focus.row.isConnected) return;
    const heir = focus.others.find((row) => row.isConnected);
    heir?.querySelector<HTMLElement>(FOCUSABLE)?.focus({ preventScroll: true });
  }

  /** Whether another row has just stood at this place of a row. Where people have scrolled to since does not matter. */
  isForAnother(row: Row, { x, y }: Place): boolean {
    const now = row.getBoundingClientRect();
    return [...this.changes].some(({ before, after }) => {
      const then = after ? after.get(row) : now;
      if (!then) return false;
      const [left, top] = [x - now.left + then.left, y - now.top + then.top];
      return [...before].some(
        ([other, box]) => other !== row && box.left <= left && left < box.right && box.top <= top && top < box.bottom,
      );
    });
  }

  render() {
    return <List value={this}>{this.props.children}</List>;
  }
}

const List = createContext<ShiftingRows | null>(null);

export function ShiftingRow({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const list = useContext(List);
  const place = useRef<View>(null);
  const rowOf = (view: unknown) => view as Row;
  useLayoutEffect(() => {
    const row = rowOf(place.current);
    list?.rows.add(row);
    if (Platform.OS === 'web') dropClicks(row, (click) => !!list?.isForAnother(row, click));
    return () => void list?.rows.delete(row);
  }, [list]);
  return (
    <View
      ref={place}
      // On phones, a touch that the row claims never reaches the button in it.
      onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
        Platform.OS !== 'web' && !!list?.isForAnother(rowOf(place.current), { x: pageX, y: pageY })
      }
      style={style}
    >
      {children}
    </View>
  );
}

function dropClicks(row: Row, isWrong: (at: Place) => boolean) {
  let beganWrong = false;
  row.addEventListener('pointerdown', (event) => (beganWrong = isWrong(event)), true);
  row.addEventListener(
    'click',
    (event) => {
      // Keys and screen readers press what has the focus, wherever it stands. Such clicks have no number.
      if (event.detail && (beganWrong || isWrong(event))) event.stopPropagation();
    },
    true,
  );
}

const isAbove = (row: Row, other: Row) => (row.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING) > 0;

/** The row with the focus, and those that may take it over: the ones below it, then the ones above. */
function focusIn(rows: readonly Row[]) {
  const row = rows.find((each) => each.contains(document.activeElement));
  if (!row) return null;
  const inOrder = [...rows].sort((one, other) => (isAbove(one, other) ? -1 : 1));
  const place = inOrder.indexOf(row);
  return { row, others: [...inOrder.slice(place + 1), ...inOrder.slice(0, place).reverse()] };
}
