import { StyleSheet, View } from 'react-native';
import { ACCENT } from '@/ui/accent';
import { Button } from '@/ui/Button';
import { Countdown } from '@/ui/Countdown';

interface Props {
  /** Null until the school's clock is known. */
  seconds: number | null;
  onTimeUp: () => unknown;
  onSubmit: () => unknown;
}

/** The remaining time of a test, and the button that hands it in. */
export const CountdownSubmitBar = ({ seconds, onTimeUp, onSubmit }: Props) => (
  <View style={styles.row}>
    {seconds !== null && (
      <Countdown kind="heading" color={ACCENT} seconds={seconds} onEnd={onTimeUp} style={styles.time} />
    )}
    <View style={styles.grow} />
    <Button title="SUBMIT" onPress={onSubmit} />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  // With digits of different widths, the time would tremble.
  time: { fontVariant: ['tabular-nums'] },
  grow: { flex: 1 },
});
