import { createContext, type ReactNode, useContext, useEffect, useLayoutEffect, useState } from 'react';
import type { ViewStyle } from 'react-native';

/** Milliseconds after something has moved in which people still press where it was. */
const TOO_SOON = 500;
/** Milliseconds between the end of a touch and its press. */
const PRESS = 100;
/** Milliseconds that a card waits at most: browsers don't tell the end of a touch whose row has gone meanwhile. */
const PATIENCE = 5000;

/** The touches on what scrolls, for the things in it that come late. */
class Touches {
  private isTouched = false;
  private isDrawn = false;
  private readonly waiting = new Set<() => void>();
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly ignore: (isIgnored: boolean) => void) {}

  /** Before this, there is nothing that could move. */
  begin = () => {
    this.isDrawn = true;
    return () => clearTimeout(this.timer);
  };

  note = (isTouched: boolean) => {
    this.isTouched = isTouched;
    setTimeout(() => !this.isTouched && this.waiting.forEach((act) => act()), PRESS);
  };

  /** Acts as soon as no finger is there. */
  whenFree = (act: () => void) => {
    if (!this.isTouched) return act();
    this.waiting.add(act);
    const late = setTimeout(act, PATIENCE);
    return () => {
      clearTimeout(late);
      this.waiting.delete(act);
    };
  };

  /** Ignores presses for a moment, since they were meant for what stood there before. */
  ignoreNext = () => {
    if (!this.isDrawn) return;
    clearTimeout(this.timer);
    this.ignore(true);
    this.timer = setTimeout(this.ignore, TOO_SOON, false);
  };
}

const ignoring: ViewStyle = { pointerEvents: 'none' };

/** For a `ScrollView` with something `Late` in it, which has to stand in `TouchesBelow`. `look` is for its content. */
export function useTouches() {
  const [isIgnoring, setIgnoring] = useState(false);
  const [touches] = useState(() => new Touches(setIgnoring));
  useEffect(() => touches.begin(), [touches]);
  const [hearing] = useState(() => ({
    onTouchStart: () => touches.note(true),
    onTouchEnd: () => touches.note(false),
    onTouchCancel: () => touches.note(false),
  }));
  return { touches, hearing, look: isIgnoring && ignoring };
}

export const TouchesBelow = createContext<Touches | null>(null);

/**
 * For a card that may come after the list below it, or go before it. It does not move the list under a finger, and takes
 * no press that was meant for the list.
 */
export function Late({ children }: { children: ReactNode }) {
  const touches = useContext(TouchesBelow);
  const isThere = Boolean(children);
  const [isShown, setShown] = useState(isThere);
  useLayoutEffect(() => {
    if (isThere === isShown) return;
    const show = () => setShown(isThere);
    return touches ? touches.whenFree(show) : show();
  }, [touches, isThere, isShown]);
  const isDrawn = isThere && isShown;
  useLayoutEffect(() => {
    if (!isDrawn) return;
    touches?.ignoreNext();
    return touches?.ignoreNext;
  }, [touches, isDrawn]);
  return isDrawn && children;
}
