import { type ReactNode, type Ref, useRef, useState } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { ACCENT } from './accent';

export interface TouchState {
  readonly pressed: boolean;
  readonly hovered: boolean;
  readonly busy: boolean;
}

export interface TouchableProps extends Omit<PressableProps, 'children' | 'hitSlop' | 'onPress' | 'style'> {
  /** Room on all sides where a press counts too, for what is drawn smaller than a finger. */
  hitSlop?: number;
  children?: ReactNode | ((state: TouchState) => ReactNode);
  /** While a promise that it gives is pending, further presses do nothing. */
  onPress?: () => unknown;
  busy?: boolean;
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle> | ((state: TouchState) => StyleProp<ViewStyle>);
}

const isPending = (answer: unknown) => typeof answer === 'object' && answer !== null && 'then' in answer;

/** Browsers tell nobody that a button is selected, but that it is pressed. */
const pressedIf = (selected: boolean | undefined): object | false =>
  Platform.OS === 'web' && selected !== undefined && { 'aria-pressed': selected };

const choices: readonly unknown[] = ['radio', 'checkbox', 'switch'];

/** Whatever can be pressed. It is a button unless `role` says otherwise, and needs a text in it or an `aria-label`. */
export function Touchable({ children, onPress, busy = false, disabled, hitSlop = 0, style, ...rest }: TouchableProps) {
  const working = useRef(false);
  const [waiting, setWaiting] = useState(false);

  async function press() {
    if (busy || working.current) return;
    const answer = onPress?.();
    if (!isPending(answer)) return;
    working.current = true;
    setWaiting(true);
    try {
      await answer;
    } finally {
      working.current = false;
      setWaiting(false);
    }
  }

  // In a browser the space bar only presses buttons.
  function chooseBySpace(event: KeyboardEvent) {
    if (disabled || event.key !== ' ') return;
    event.preventDefault();
    void press();
  }

  // Only browsers know a pointer that hovers.
  const stateOf = (now: { pressed: boolean; hovered?: boolean }): TouchState => ({
    pressed: now.pressed,
    hovered: Boolean(now.hovered) && !disabled,
    busy: busy || waiting,
  });
  return (
    <Pressable
      role="button"
      aria-busy={busy || waiting || undefined}
      {...(!rest.role && pressedIf(rest['aria-selected']))}
      {...(Platform.OS === 'web' && choices.includes(rest.role) && { onKeyDown: chooseBySpace })}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={() => void press()}
      style={(now) => [
        styles.touchable,
        smooth,
        typeof style === 'function' ? style(stateOf(now)) : style,
        now.pressed && styles.pressed,
      ]}
      {...rest}
    >
      {(now) => (
        <>
          {Platform.OS === 'web' && hitSlop > 0 && <View style={[styles.room, { inset: -hitSlop }]} />}
          {typeof children === 'function' ? children(stateOf(now)) : children}
        </>
      )}
    </Pressable>
  );
}

const smooth: object | false = Platform.OS === 'web' && {
  transitionProperty: 'background-color, border-color, box-shadow, opacity, transform',
  transitionDuration: '140ms',
};

const styles = StyleSheet.create({
  // The browser draws the outline, and only for who gets here by keyboard.
  touchable: { outlineColor: ACCENT, outlineOffset: 2 },
  pressed: { opacity: 0.85 },
  // Browsers have no such room of their own.
  room: { position: 'absolute' },
});
