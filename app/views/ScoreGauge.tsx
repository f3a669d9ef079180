import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';

interface Props {
  /** The score that was reached. */
  valueBack?: number;
  totalPoint?: Maybe<number>;
  /** With it there is a button to the exercise. */
  onQuiz?: () => unknown;
  disabled?: boolean;
  /** The diameter of the circle, of which the upper half shows. */
  size?: number;
  thickness?: number;
  colorBack?: string;
  unfilledColor?: string;
}

const LARGEST = 340;

/** A student's score on the questions of a lesson. */
export function ScoreGauge({ valueBack = 0, totalPoint, onQuiz, disabled, thickness = 10, ...rest }: Props) {
  const window = useWindowDimensions();
  const { size = Math.min(window.width / 1.2, LARGEST) } = rest;
  const { colorBack = THEME.COMPLETED, unfilledColor = THEME.BORDER_COLOR } = rest;
  const part = Math.min(1, Math.max(0, valueBack / (totalPoint || 1))) || 0;
  // Not rounded: a third of the points has many digits, which must fit all the same.
  const score = String(valueBack);
  const ring = { width: size, height: size, borderRadius: size / 2, borderWidth: thickness };
  return (
    <View style={styles.gauge}>
      <View style={[styles.window, { width: size, height: size / 2 }]}>
        <View style={[ring, { borderColor: unfilledColor }]} />
        {/* A half ring that waits below the window, and turns into it from the left. */}
        <View style={[styles.turning, { width: size, height: size, transform: [{ rotate: `${180 * part}deg` }] }]}>
          <View style={[styles.window, { marginTop: size / 2, height: size / 2 }]}>
            <View style={[ring, { marginTop: -size / 2, borderColor: colorBack }]} />
          </View>
        </View>
        <View style={styles.score}>
          <Text kind="heading" role="none" style={{ fontSize: Math.min(size / 5.5, size / score.length) }}>
            {score}
          </Text>
          <Text kind="label" style={{ fontSize: Math.max(THEME.FONT_S, size / 20) }}>
            {strings('point')}
          </Text>
        </View>
      </View>
      {onQuiz && (
        <Button
          title={strings('enterExercise')}
          colors={[THEME.TEXT]}
          disabled={disabled}
          onPress={onQuiz}
          style={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  gauge: { alignItems: 'center', gap: 16 },
  window: { overflow: 'hidden' },
  turning: { position: 'absolute', top: 0, left: 0 },
  score: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'center',
    gap: 6,
  },
  button: { minWidth: 160 },
});
