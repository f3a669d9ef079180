import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { type HearingProblem, isByBrowser } from '@/platform/speech';
import { Text } from '@/ui/Text';

const problems = {
  'not-allowed': 'microphoneRefused',
  unavailable: isByBrowser ? 'speechUnavailableInBrowser' : 'speechUnavailable',
} as const;

/**
 * A hint at the microphone. After a short touch, it lies over the upper edge. That nothing could be heard is a longer
 * text, which has a place of its own.
 */
export const HoldToSpeakTip = ({ problem }: { problem?: HearingProblem }) => (
  <View role="status" style={!problem && styles.over}>
    <View style={[styles.tip, problem && styles.problem]}>
      <Text kind="strong" color={THEME.WHITE} style={styles.words}>
        {problem ? strings(problems[problem]) : 'Hold to speak'}
      </Text>
    </View>
  </View>
);

/** Wider than the microphone, and centred above it. */
const WIDTH = 300;

const styles = StyleSheet.create({
  over: {
    position: 'absolute',
    bottom: '78%',
    left: '50%',
    width: WIDTH,
    marginLeft: -WIDTH / 2,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  tip: {
    maxWidth: WIDTH,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: THEME.DARKBLUE,
  },
  problem: { alignSelf: 'center', backgroundColor: THEME.TEXT },
  words: { textAlign: 'center' },
});
