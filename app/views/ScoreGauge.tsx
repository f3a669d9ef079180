import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Text } from '@/ui/Text';
import { HalfRing } from './HalfRing';

interface Props {
  /** The score that was reached. */
  valueBack?: number;
  totalPoint?: Maybe<number>;
  /** Adds a button that opens the exercise. */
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
export function ScoreGauge({ valueBack = 0, totalPoint, onQuiz, disabled, ...ring }: Props) {
  const window = useWindowDimensions();
  const { size = Math.min(window.width / 1.2, LARGEST) } = ring;
  // The score is not rounded, so it may have many digits, and has to fit.
  const score = String(valueBack);
  return (
    <View style={styles.gauge}>
      <HalfRing {...ring} size={size} part={valueBack / (totalPoint || 1)}>
        <View style={styles.score}>
          <Text kind="heading" role="none" style={{ fontSize: Math.min(size / 5.5, size / score.length) }}>
            {score}
          </Text>
          <Text kind="label" style={{ fontSize: Math.max(THEME.FONT_S, size / 20) }}>
            {strings('point')}
          </Text>
        </View>
      </HalfRing>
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
  score: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'center',
    gap: 6,
  },
  button: { minWidth: 160 },
});
