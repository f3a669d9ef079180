import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import type { HearingProblem } from '@/platform/speech';
import { Text } from '@/ui/Text';

const problems = { 'not-allowed': 'microphoneRefused', unavailable: 'speechUnavailable' } as const;

/** Shown above the microphone after a short touch, or when nothing could be heard. */
export const HoldToSpeakTip = ({ problem }: { problem?: HearingProblem }) => (
  <View role="status" style={styles.place}>
    <View style={styles.tip}>
      <Text kind="strong" color={THEME.WHITE} style={styles.words}>
        {problem ? strings(problems[problem]) : 'Hold to speak'}
      </Text>
    </View>
  </View>
);

/** Wider than the microphone, and centred above it. */
const WIDTH = 300;

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    bottom: '78%',
    left: '50%',
    width: WIDTH,
    marginLeft: -WIDTH / 2,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  tip: {
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.DARKBLUE,
  },
  words: { textAlign: 'center' },
});
