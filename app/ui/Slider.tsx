import { useRef, useState } from 'react';
import { type GestureResponderEvent, Platform, StyleSheet, View } from 'react-native';
import { ACCENT } from './accent';

interface Props {
  value: number;
  maximum: number;
  /** Says what the slider sets, for screen readers. */
  label: string;
  /** The value in words, for screen readers. */
  text: string;
  /** The change by one key press, or by a gesture of a screen reader. */
  step: number;
  disabled?: boolean;
  /** The colour of the part beyond the value. */
  trackColor?: string;
  thumbColor?: string;
  onStart?: () => void;
  /** Called while the slider moves. */
  onMove?: (value: number) => void;
  /** Called when the finger is lifted. */
  onEnd?: (value: number) => void;
}

const KEYS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

export function Slider({ value, maximum, label, text, step, disabled, onStart, onMove, onEnd, ...colours }: Props) {
  const width = useRef(1);
  const grip = useRef({ pageX: 0, value: 0 });
  const [held, setHeld] = useState<number>();
  const within = (next: number) => Math.min(Math.max(next, 0), maximum);
  const part = maximum > 0 ? within(held ?? value) / maximum : 0;

  function begin({ nativeEvent: { locationX, pageX } }: GestureResponderEvent) {
    grip.current = { pageX, value: within((locationX / width.current) * maximum) };
    onStart?.();
    hold(grip.current.value);
  }
  function hold(next: number) {
    setHeld(next);
    onMove?.(next);
  }
  const at = ({ nativeEvent: { pageX } }: GestureResponderEvent) =>
    within(grip.current.value + ((pageX - grip.current.pageX) / width.current) * maximum);
  function end(next: number) {
    setHeld(undefined);
    onEnd?.(next);
  }
  function move(by: number) {
    if (disabled || !by) return;
    const next = within(value + by * step);
    onStart?.();
    onMove?.(next);
    onEnd?.(next);
  }

  const { trackColor = '#e4e4e6', thumbColor = ACCENT } = colours;
  const keys: object = { onKeyDown: ({ key }: { key: string }) => move(KEYS[key] ?? 0) };
  return (
    <View
      accessible
      focusable={!disabled}
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(part * 100)}
      aria-valuetext={text}
      aria-disabled={disabled}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => move(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onLayout={({ nativeEvent }) => (width.current = nativeEvent.layout.width || 1)}
      onStartShouldSetResponder={() => !disabled}
      onResponderTerminationRequest={() => false}
      onResponderGrant={begin}
      onResponderMove={(event) => hold(at(event))}
      onResponderRelease={(event) => end(at(event))}
      onResponderTerminate={(event) => end(at(event))}
      {...keys}
      style={[styles.slider, sideways]}
    >
      <View style={[styles.track, { backgroundColor: trackColor }]}>
        <View style={[styles.track, styles.reached, { width: `${part * 100}%` }]} />
      </View>
      <View
        style={[
          styles.thumb,
          held !== undefined && styles.held,
          { left: `${part * 100}%`, backgroundColor: thumbColor },
        ]}
      />
    </View>
  );
}

/** A finger that moves up or down still scrolls the page. */
const sideways: object | false = Platform.OS === 'web' && { touchAction: 'pan-y', cursor: 'pointer' };

const styles = StyleSheet.create({
  slider: { flex: 1, height: 44, justifyContent: 'center', outlineColor: ACCENT, outlineOffset: 2 },
  track: { height: 4, borderRadius: 2, pointerEvents: 'none' },
  reached: { backgroundColor: ACCENT },
  thumb: { position: 'absolute', width: 10, height: 10, marginLeft: -5, borderRadius: 5, pointerEvents: 'none' },
  held: { transform: [{ scale: 1.6 }] },
});
