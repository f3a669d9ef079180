import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { ACTIVITY_TYPES } from '@/foundation/tables/activityTables';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { activityTypeIcon } from '@/views/activityTypeIcon';

interface Props {
  title: Maybe<string>;
  /** How far one has come, from 0 to 1. */
  progress: number;
  goBack: () => unknown;
  onListQuestions: () => unknown;
}

export const LessonExerciseHeader = ({ title, progress, goBack, onListQuestions }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.row}>
      <IconButton icon="chevron-left" label={strings('back')} size={28} onPress={goBack} />
      <View style={styles.kind}>
        <View style={styles.picture}>{activityTypeIcon(ACTIVITY_TYPES.multiple_choice.key)}</View>
      </View>
      <Text caption kind="strong" role="heading" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <IconButton icon="list" label={strings('question')} onPress={onListQuestions} />
    </View>
    <View
      role="progressbar"
      aria-label={strings('question')}
      aria-valuenow={Math.round(progress * 100)}
      style={styles.track}
    >
      <View style={[styles.done, { width: `${progress * 100}%` }]} />
    </View>
  </SafeAreaContainer>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE },
  row: { ...column, flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 56, paddingHorizontal: 6 },
  kind: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: THEME.BACKGROUND_PRIMARY,
  },
  picture: { width: 28, height: 28 },
  title: { flex: 1, marginLeft: 8 },
  track: { height: 5, backgroundColor: THEME.BORDER_COLOR },
  done: { height: 5, backgroundColor: ACCENT },
});
