import { useContext, useEffect, useMemo, useRef, useState } from 'react';
import { Keyboard, type KeyboardEvent, Platform, View, type ViewProps } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** Android tells of its keyboard only afterwards. */
const when = Platform.OS === 'ios' ? 'Will' : 'Did';

/** The height of the window above a phone's keyboard, or `Infinity` without one. */
export function useKeyboardTop() {
  const [top, setTop] = useState(() => Keyboard.metrics()?.screenY);
  useEffect(() => {
    const follow = (isOpen: boolean) => (event: KeyboardEvent) => {
      Keyboard.scheduleLayoutAnimation(event);
      setTop(isOpen ? event.endCoordinates.screenY : undefined);
    };
    const heard = [
      Keyboard.addListener(`keyboard${when}Show`, follow(true)),
      Keyboard.addListener(`keyboard${when}Hide`, follow(false)),
    ];
    return () => heard.forEach((one) => one.remove());
  }, []);
  // An iPhone whose keyboard only fades tells of 0.
  return top || Infinity;
}

/**
 * A page or a window whose content ends above the keyboard of a phone. The keyboard covers the system's bar too, so that
 * nothing in it has to leave room for that meanwhile.
 */
export function AboveKeyboard({ style, children, ...rest }: ViewProps) {
  const insets = useContext(SafeAreaInsetsContext);
  const box = useRef<View>(null);
  const [ground, setGround] = useState(0);
  const covered = Math.max(0, ground - useKeyboardTop());
  const inside = useMemo(
    () => insets && { ...insets, bottom: Math.max(0, insets.bottom - covered) },
    [insets, covered],
  );
  return (
    <View
      {...rest}
      ref={box}
      onLayout={() => box.current?.measureInWindow((_x, y, _width, height) => setGround(y + height))}
      style={[style, covered > 0 && { paddingBottom: covered }]}
    >
      <SafeAreaInsetsContext value={inside}>{children}</SafeAreaInsetsContext>
    </View>
  );
}
