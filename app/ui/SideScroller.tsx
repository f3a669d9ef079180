import type { Ref } from 'react';
import { type FocusEvent, ScrollView, type ScrollViewProps } from 'react-native';
import { useKeys } from './Scroller';

/** The least that is left between what has the focus and the edge of the row. */
const BESIDE = 24;

/** Everything that scrolls sideways, unless it stops at each item like a `SnapRow`. */
export const SideScroller = (props: ScrollViewProps & { ref?: Ref<ScrollView> }) => (
  <ScrollView {...useKeys(props)} horizontal onFocus={showWhole} />
);

/** Otherwise a press with the mouse would move what it hits. */
export const isByKeys = ({ target }: FocusEvent) =>
  (target as unknown as Partial<Element>).matches?.(':focus-visible') ?? false;

/** Browsers leave a card where it is as soon as a strip of it is in sight. */
function showWhole(event: FocusEvent) {
  if (!isByKeys(event)) return;
  const row = event.currentTarget as unknown as HTMLElement;
  const [card, sight] = [event.target as unknown as HTMLElement, row].map((part) => part.getBoundingClientRect());
  const [before, after] = [card!.left - BESIDE - sight!.left, card!.right + BESIDE - sight!.right];
  row.scrollLeft += before < 0 ? before : Math.max(0, Math.min(before, after));
}
