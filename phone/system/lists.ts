/*
 * Moves a list at once, and tells the animations and the app about it in a later turn.
 */
import type { Device } from './Device';
import { heightLeft, type View } from './screen';

/** Scrolls a list to this place, or as near as its content reaches. */
export function scrollTo(device: Device, list: View, x: number, y: number) {
  device.screen.settle();
  const [content] = list.children;
  if (!content) return;
  // Content 500 wide in a list 390 wide can move by 110, so 200 becomes 110. If the content is
  // smaller than the list, `most` is negative and the outer `Math.max` gives 0.
  const within = (place: number, most: number) => Math.max(Math.min(place, most), 0);
  list.scrolled = { x: within(x, content.box.width - list.box.width), y: within(y, heightLeft(list)) };
  const scrolled = {
    contentOffset: list.scrolled,
    contentInset: { top: 0, left: 0, right: 0, bottom: 0 },
    contentSize: { width: content.box.width, height: content.box.height },
    layoutMeasurement: { width: list.box.width, height: list.box.height },
    zoomScale: 1,
  };
  device.engine.later(() => {
    device.animations.scroll(list, scrolled);
    device.screen.tell(list, 'topScroll', scrolled);
    device.screen.tell(list, 'topMomentumScrollEnd', scrolled);
  });
}
