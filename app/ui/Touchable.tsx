import { type ReactNode, type Ref, useInsertionEffect, useRef, useState } from 'react';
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
import { BusySign } from './BusySign';
import { useIsOutOfReach } from './Covered';
import { useCombineRef } from './useCombineRef';

export interface TouchState {
  readonly pressed: boolean;
  readonly hovered: boolean;
  readonly busy: boolean;
}

export interface TouchableProps extends Omit<PressableProps, 'children' | 'hitSlop' | 'onPress' | 'style'> {
  /** Enlarges the area that can be pressed, for things that are smaller than a finger. */
  hitSlop?: number;
  /** A function has to show itself that the press still runs. */
  children?: ReactNode | ((state: TouchState) => ReactNode);
  /** If it returns a promise, further presses are ignored until that is settled. */
  onPress?: () => unknown;
  busy?: boolean;
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle> | ((state: TouchState) => StyleProp<ViewStyle>);
}

const isPending = (answer: unknown) => typeof answer === 'object' && answer !== null && 'then' in answer;

/** `aria-selected` has no meaning on buttons in browsers, so `aria-pressed` is used there. */
const pressedIf = (selected: boolean | undefined): object | false =>
  Platform.OS === 'web' && selected !== undefined && { 'aria-selected': undefined, 'aria-pressed': selected };

/**
 * Browsers take the focus away from a button with the attribute `disabled`. Whoever pressed it would lose the place, so
 * it only has `aria-disabled`.
 */
function useKeptFocus(ref: Ref<View> | undefined, disabled: unknown) {
  const button = useCombineRef(ref);
  // Any later effect would be too late, since React looks for the focus before.
  useInsertionEffect(() => {
    if (Platform.OS === 'web' && disabled) (button.current as HTMLElement | null)?.removeAttribute('disabled');
  }, [button, disabled]);
  return button;
}

const choices: readonly unknown[] = ['radio', 'checkbox', 'switch', 'tab'];

/**
 * Anything that can be pressed. It is a button unless `role` says otherwise, and needs a text in it or an `aria-label`.
 */
export function Touchable({
  ref,
  children,
  onPress,
  busy = false,
  disabled,
  hitSlop = 0,
  style,
  ...rest
}: TouchableProps) {
  const button = useKeptFocus(ref, disabled);
  const isOutOfReach = useIsOutOfReach();
  const working = useRef(false);
  const [waiting, setWaiting] = useState(false);
  const isBusy = busy || waiting;
  const isChoice = choices.includes(rest.role);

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

  // In a browser the space bar only presses real buttons.
  function chooseBySpace(event: KeyboardEvent) {
    if (event.key !== ' ') return;
    event.preventDefault();
    if (!disabled) void press();
  }

  // Only browsers have `hovered`.
  const stateOf = (now: { pressed: boolean; hovered?: boolean }): TouchState => ({
    pressed: now.pressed,
    hovered: Boolean(now.hovered) && !disabled,
    busy: isBusy,
  });
  return (
    <Pressable
      ref={button}
      role="button"
      aria-busy={isBusy || undefined}
      {...(Platform.OS === 'web' && isChoice && { onKeyDown: chooseBySpace })}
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
      {...(isOutOfReach && { focusable: false })}
      {...(!rest.role && pressedIf(rest['aria-selected']))}
    >
      {(now) => (
        <>
          {Platform.OS === 'web' && hitSlop > 0 && <View style={[styles.room, { inset: -hitSlop }]} />}
          {typeof children === 'function' ? children(stateOf(now)) : children}
          {/* A choice shows at once that it is picked, while it is still being sent. */}
          {isBusy && !disabled && !isChoice && typeof children !== 'function' && <BusySign />}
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
  // The browser draws this outline, but only after the tab key was used.
  touchable: { outlineColor: ACCENT, outlineOffset: 2 },
  pressed: { opacity: 0.85 },
  // Browsers ignore `hitSlop`, so a view does it there.
  room: { position: 'absolute' },
});
