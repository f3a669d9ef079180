import { StyleSheet, View } from 'react-native';
import type { EnglishModule, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { DictionaryIcon } from '@/ui/DictionaryIcon';
import type { FeatherName } from '@/ui/Icon';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { activityTypeIcon } from './activityTypeIcon';

interface Props {
  activity: Maybe<Partial<EnglishModule>>;
  /** The second line has the skill and the lesson. An exercise outside the English course has none. */
  lesson?: Maybe<{ readonly name?: string }>;
  /** How far one has come, from 0 to 1. */
  progress?: number;
  onBack: () => unknown;
  onDictionary?: () => unknown;
  onListSubActivity?: () => unknown;
  /** In place of the list's own one. */
  rightIcon?: FeatherName;
  rightLabel?: string;
  disabled?: boolean;
}

/** Above every exercise: what it is, how far one has come, and the way to its questions. */
export const ExerciseHeader = ({ activity, lesson, progress = 0, disabled, ...rest }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <View style={styles.row}>
      <IconButton icon="chevron-left" label={strings('back')} size={28} disabled={disabled} onPress={rest.onBack} />
      <View style={styles.kind}>
        <View style={styles.picture}>{activityTypeIcon(activity?.activityTypeKey)}</View>
      </View>
      <View style={styles.titles}>
        <Text caption kind="strong" role="heading" numberOfLines={1}>
          {activity?.activityTypeName}
        </Text>
        {lesson !== undefined && (
          <Text caption kind="note" numberOfLines={1}>
            {[activity?.skillName, lesson?.name].filter(Boolean).join(' - ')}
          </Text>
        )}
      </View>
      {rest.onDictionary && (
        <Touchable aria-label="Dictionary" disabled={disabled} onPress={rest.onDictionary} style={styles.dictionary}>
          <DictionaryIcon width={24} height={24} fill={THEME.TEXT} />
        </Touchable>
      )}
      {rest.onListSubActivity && (
        <IconButton
          icon={rest.rightIcon ?? 'list'}
          label={rest.rightLabel ?? strings('question')}
          disabled={disabled}
          onPress={rest.onListSubActivity}
        />
      )}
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
  titles: { flex: 1, marginLeft: 8 },
  dictionary: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  track: { height: 5, backgroundColor: THEME.ACTIVE_BACKGROUND },
  done: { height: 5, backgroundColor: THEME.PROGRESS },
});
