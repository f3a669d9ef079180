import { createContext, type RefObject, useContext, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  type HostInstance,
  type LayoutChangeEvent,
  Platform,
  type ScrollView,
  type ScrollViewProps,
  type TextInput,
  type TextInputProps,
} from 'react-native';

/** What the types leave out: the view of a `ScrollView` has its methods too. */
type List = HostInstance & Pick<ScrollView, 'scrollTo'> & { getInnerViewRef(): HostInstance };

/** Between a field and the edge of what scrolls. */
const SPACE = 12;
/** From the middle of a line to the next one, and from the last line to the end of its field. */
const LINE = 22;

const placeOf = (view: HostInstance) =>
  new Promise<{ top: number; end: number }>((tell) =>
    view.measureInWindow((_x, top, _width, height) => tell({ top, end: top + height })),
  );

/**
 * Scrolls to what somebody writes. An iPhone would leave a field for long texts behind the keyboard that opens for it,
 * and so the lines that are added. Android and browsers scroll by themselves.
 */
class Sight {
  private list: List | undefined;
  private field: TextInput | null = null;
  private textHeight = 0;
  /** Where the last touch was in the window. */
  private touched = NaN;
  /** From the written line to the end of the text. It stays the same while the text grows. */
  private below = LINE;

  move = (list: List) => {
    this.list = list;
    void this.show();
  };

  touch = ({ nativeEvent }: GestureResponderEvent) => void (this.touched = nativeEvent.pageY);

  write = (field: TextInput | null, textHeight: number) => {
    if (field !== this.field) this.below = LINE;
    this.field = field;
    this.textHeight = textHeight;
    void this.show();
  };

  private async show() {
    const { list, field } = this;
    if (!list || !field?.isFocused()) return;
    const [room, content, whole] = await Promise.all([placeOf(list), placeOf(list.getInnerViewRef()), placeOf(field)]);
    const last = Math.min(whole.end, whole.top + (this.textHeight || Infinity));
    if (this.touched > whole.top && this.touched < whole.end) this.below = Math.max(LINE, last - this.touched);
    this.touched = NaN;
    const line = last - this.below;
    const fits = whole.end - whole.top + 2 * SPACE < room.end - room.top;
    const { top, end } = fits ? whole : { top: line - LINE, end: line + LINE };
    const hidden = Math.max(0, end + SPACE - room.end) || Math.min(0, top - SPACE - room.top);
    if (hidden) list.scrollTo({ y: room.top - content.top + hidden });
  }
}

/** Of what scrolls around a field in the same window. */
export const SightOfFields = createContext<Sight | null>(null);

/** For a `ScrollView`, which has to stand in `SightOfFields`. */
export function useSight({ onLayout }: ScrollViewProps) {
  const [sight] = useState(() => (Platform.OS === 'ios' ? new Sight() : null));
  const hearing = sight && {
    onTouchEndCapture: sight.touch,
    onLayout(event: LayoutChangeEvent) {
      sight.move(event.currentTarget as List);
      onLayout?.(event);
    },
  };
  return { sight, hearing };
}

/** For a field: `begin` has to be called when it gets the focus. */
export function useLineInSight(field: RefObject<TextInput | null>) {
  const sight = useContext(SightOfFields);
  const height = useRef(0);
  const begin = () => sight?.write(field.current, height.current);
  const growing: TextInputProps | null = sight && {
    // Otherwise the field would scroll while it has the focus, and not the page to the line that is written.
    scrollEnabled: false,
    onContentSizeChange({ nativeEvent }) {
      height.current = nativeEvent.contentSize.height;
      if (field.current?.isFocused()) begin();
    },
  };
  return { begin, growing };
}
