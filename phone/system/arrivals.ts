/*
 * Plays the system's part around the screen: it sends views the events that the app waits for, and
 * carries out the commands that the app gives them. After a change the screen settles first, then
 * new views are greeted and the keyboard and web pages let go of those that left. Boxes are
 * compared last, against what was remembered from earlier rounds, so that only new or changed ones
 * are reported.
 */
import type { Device } from './Device';
import { scrollTo } from './lists';
import { type Box, heightLeft, type View } from './screen';
import { pictureIn } from './sight';
import { isField, sizeOfField } from './textSize';

const lastBoxes = new WeakMap<View, Box>();

/** What the system does after React Native has drawn. */
export function arrive(device: Device, came: readonly View[], left: readonly View[]) {
  const { screen, keyboard, pages } = device;
  if (came.length || left.length) device.changed = performance.now();
  screen.settle();
  for (const view of came) greet(device, view);
  for (const view of left) {
    if (view === keyboard.field) keyboard.blur(view);
    if (isWebPage(view)) pages.leave(view);
  }
  // The page below one that was closed is in sight again.
  if (left.some(({ name }) => name === 'RNSScreen'))
    for (const { name, children } of screen.all()) {
      // The last child of a stack is the screen on top. Every stack is told, even one whose top
      // stayed the same.
      const top = children.at(-1);
      if (name === 'RNSScreenStack' && top) screen.tell(top, 'topAppear');
    }
  device.windows.follow();
  keyboard.keepInSight();
  for (const view of screen.all()) {
    // A view that is seen for the first time has no box here, so the comparison fails and it is
    // reported.
    const { x, y, width, height } = lastBoxes.get(view) ?? {};
    if (x === view.box.x && y === view.box.y && width === view.box.width && height === view.box.height) continue;
    // This keeps the object itself, so a box has to be replaced, not changed in place, for the
    // next comparison to notice.
    lastBoxes.set(view, view.box);
    if (view.props.onLayout) screen.tell(view, 'topLayout', { layout: view.box });
    // An iPhone tells of the height of a text only when its field gets another size.
    if (device.system === 'ios' && isField(view)) {
      // The size of the text lacks the padding, which is added above and below: a height of 20
      // with a padding of 8 gives 36.
      const text = sizeOfField(view, view.box.width, device.fontScale);
      const contentSize = { ...text, height: text.height + 2 * (view.props.paddingVertical ?? 0) };
      screen.tell(view, 'topContentSizeChange', { contentSize });
    }
  }
}

const isWebPage = ({ name }: View) => name.includes('WebView');

function greet(device: Device, view: View) {
  const { screen, window, insets } = device;
  const { name, props } = view;
  if (name === 'RNCSafeAreaProvider')
    screen.tell(view, 'topInsetsChange', { insets, frame: { x: 0, y: 0, ...window } });
  if (name === 'RNSScreen') screen.tell(view, 'topAppear');
  if (name === 'RCTModalHostView') screen.tell(view, 'topShow');
  showPicture(device, view);
  if (isWebPage(view)) void device.pages.open(view);
  if (isField(view)) {
    view.text = props.text ?? '';
    if (props.autoFocus) device.keyboard.focus(view);
  }
}

/**
 * Reports the picture as loaded at once, always as 100 by 100, whatever its real size. The closing
 * event depends on the kind of view.
 */
function showPicture({ screen }: Device, view: View) {
  const source = pictureIn(view);
  if (!source) return;
  screen.tell(view, 'topLoad', { source: { width: 100, height: 100, url: source.uri }, cacheType: 'none' });
  screen.tell(view, view.name === 'RCTImageView' ? 'topLoadEnd' : 'topDisplay');
}

/** What the app has a view do. */
export function obey(device: Device, view: View, command: string, args: readonly unknown[]) {
  const { keyboard, pages } = device;
  if (command === 'focus') keyboard.focus(view);
  if (command === 'blur') keyboard.blur(view);
  // The text is the second argument. Anything but a string leaves the field's text as it is.
  if (command === 'setTextAndSelection' && typeof args[1] === 'string') view.text = args[1];
  if (command === 'scrollTo') scrollTo(device, view, Number(args[0]), Number(args[1]));
  if (command === 'scrollToEnd') scrollTo(device, view, 0, heightLeft(view));
  if (command === 'injectJavaScript') void pages.run(view, String(args[0]));
}
