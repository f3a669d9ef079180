import { Animated, type GestureResponderEvent, PanResponder } from 'react-native';
import { CLOSE_UP, type Frame, type Point, settle, WHOLE, type Zoom, zoomTo } from './zoom';

const DOUBLE_TAP = 300;
/** A finger that moved by fewer points was a tap. */
const STILL = 8;
const MIDDLE: Point = { x: 0, y: 0 };

interface Grip {
  /** The position from the middle of the window. */
  readonly at: Point;
  /** The distance between two fingers; 0 for one. */
  readonly spread: number;
}

function gripOf({ nativeEvent }: GestureResponderEvent, { width, height }: Frame): Grip {
  const [first = nativeEvent, second = first] = nativeEvent.touches;
  return {
    at: { x: (first.pageX + second.pageX - width) / 2, y: (first.pageY + second.pageY - height) / 2 },
    spread: Math.hypot(first.pageX - second.pageX, first.pageY - second.pageY),
  };
}

const glide = (value: Animated.Value, toValue: number) =>
  Animated.timing(value, { toValue, duration: 200, useNativeDriver: false });

/**
 * Gestures for a row of pictures of which one is visible. Pinching, moving and double taps enlarge it. A swipe on a
 * picture that is not enlarged shows the next one.
 */
export function createGestures(count: number, firstIndex: number, onTurn: (index: number) => void) {
  const values = { scale: new Animated.Value(1), x: new Animated.Value(0), y: new Animated.Value(0) };
  /** The position of the row. */
  const row = new Animated.Value(0);
  let index = firstIndex;
  let frame: Frame = { width: 0, height: 0 };
  let zoom = WHOLE;
  let start = { zoom, grip: { at: MIDDLE, spread: 0 } };
  let drag = 0;
  let isStill = true;
  let tapped = { time: 0, x: 0 };

  function show(next: Zoom, smoothly = false) {
    zoom = next;
    if (smoothly)
      return Animated.parallel([
        glide(values.scale, next.scale),
        glide(values.x, next.x),
        glide(values.y, next.y),
      ]).start();
    values.scale.setValue(next.scale);
    values.x.setValue(next.x);
    values.y.setValue(next.y);
  }

  function turnTo(next: number) {
    glide(row, -next * frame.width).start();
    if (next === index) return;
    index = next;
    show(WHOLE);
    onTurn(next);
  }
  const turn = (by: number) => turnTo(Math.min(Math.max(index + by, 0), count - 1));

  const enlarge = (scale: number, at = MIDDLE) =>
    show(scale > 1 ? settle(zoomTo(zoom, scale, at), frame) : WHOLE, true);

  function begin(event: GestureResponderEvent) {
    start = { zoom, grip: gripOf(event, frame) };
  }

  function move(event: GestureResponderEvent) {
    const grip = gripOf(event, frame);
    // The number of fingers changed, so the gesture starts again from here.
    if (grip.spread > 0 !== start.grip.spread > 0) begin(event);
    const { at, spread } = start.grip;
    isStill &&= !spread && Math.hypot(grip.at.x - at.x, grip.at.y - at.y) < STILL;
    if (isStill) return;
    if (spread) return show(zoomTo(start.zoom, (start.zoom.scale * grip.spread) / spread, at, grip.at));
    if (start.zoom.scale > 1) return show(settle(zoomTo(start.zoom, start.zoom.scale, at, grip.at), frame));
    drag = grip.at.x - at.x;
    row.setValue(drag - index * frame.width);
  }

  function tap({ x, y }: Point) {
    const isSecond = performance.now() - tapped.time < DOUBLE_TAP && Math.abs(tapped.x - x) < 40;
    tapped = { time: isSecond ? 0 : performance.now(), x };
    if (isSecond) enlarge(zoom.scale > 1 ? 1 : CLOSE_UP, { x, y });
  }

  function end(speed: number) {
    const isSwipe = Math.abs(drag) > frame.width / 4 || (Math.abs(drag) > 20 && Math.abs(speed) > 0.4);
    if (isStill) tap(start.grip.at);
    else if (drag) turn(isSwipe ? -Math.sign(drag) : 0);
    else show(settle(zoom, frame), true);
    drag = 0;
  }

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderGrant: (event) => {
      isStill = true;
      begin(event);
    },
    onPanResponderMove: move,
    onPanResponderRelease: (_, { vx }) => end(vx),
    onPanResponderTerminate: () => end(0),
  });

  return {
    panHandlers,
    ...values,
    row,
    turn,
    /** For the wheel of a mouse. */
    wheel: (turned: number) => show(settle(zoomTo(zoom, zoom.scale * Math.exp(-turned / 400), MIDDLE), frame)),
    setFrame(next: Frame) {
      frame = next;
      row.setValue(-index * next.width);
      show(settle(zoom, next));
    },
  };
}
