import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { Countdown } from '@/ui/Countdown';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { sharedStyles } from '@/ui/sharedStyles';
import { Text } from '@/ui/Text';

interface Place {
  /** The index, from 0. */
  readonly at: number;
  readonly of: number;
}

interface Props {
  section: Place;
  question: Place;
  /** Null for a work without a time limit. */
  seconds: number | null;
  onTimeUp: () => unknown;
  onMenu: () => void;
}

/** "1/4 Section" */
const Counter = ({ at, of, name, role }: Place & { name: 'section' | 'question'; role?: 'status' }) => (
  <Text caption kind="label" role={role} numberOfLines={1}>{`${at + 1}/${of} ${strings(name)}`}</Text>
);

/** Shows the section, the question and the remaining time. */
export const RunnerHeader = ({ section, question, seconds, onTimeUp, onMenu }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.header}>
    <View style={styles.row}>
      <IconButton icon="menu" label={strings('section')} onPress={onMenu} />
      <View style={[sharedStyles.words, styles.counters]}>
        <Counter {...section} name="section" role="status" />
        <Counter {...question} name="question" />
      </View>
      {seconds !== null && (
        <View style={styles.clock}>
          <Countdown kind="strong" color={THEME.WHITE} seconds={seconds} onEnd={onTimeUp} style={styles.time} />
        </View>
      )}
    </View>
    <View style={styles.track}>
      <View style={[styles.progress, { width: `${(100 * (question.at + 1)) / Math.max(question.of, 1)}%` }]} />
    </View>
  </SafeAreaContainer>
);

const styles = StyleSheet.create({
  header: { backgroundColor: THEME.WHITE },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 56,
    paddingLeft: 4,
    paddingRight: THEME.BODY_HORIZONTAL,
  },
  counters: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  clock: { paddingVertical: 4, paddingHorizontal: 14, borderRadius: 20, backgroundColor: ACCENT },
  // With digits of different widths, the time would tremble.
  time: { fontVariant: ['tabular-nums'] },
  track: { height: 5, backgroundColor: THEME.BORDER_COLOR },
  progress: { height: 5, backgroundColor: ACCENT },
});
