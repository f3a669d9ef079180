import { StyleSheet, View } from 'react-native';
import type { EnglishModule, Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { DictionaryIcon } from '@/ui/DictionaryIcon';
import type { IconName } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { activityTypeIcon } from './activityTypeIcon';
import { ProgressHeader } from './ProgressHeader';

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
  rightIcon?: IconName;
  rightLabel?: string;
  disabled?: boolean;
}

/** Above every exercise: what it is, how far one has come, and the way to its questions. */
export const ExerciseHeader = ({ activity, lesson, progress = 0, disabled, ...rest }: Props) => (
  <ProgressHeader
    onBack={rest.onBack}
    disabled={disabled}
    picture={<View style={styles.picture}>{activityTypeIcon(activity?.activityTypeKey)}</View>}
    title={activity?.activityTypeName}
    note={lesson === undefined ? undefined : [activity?.skillName, lesson?.name].filter(Boolean).join(' - ')}
    progress={progress}
    label={strings('question')}
  >
    {rest.onDictionary && (
      <Touchable
        aria-label="Dictionary"
        disabled={disabled}
        onPress={rest.onDictionary}
        style={[styles.dictionary, disabled && styles.dim]}
      >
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
  </ProgressHeader>
);

const styles = StyleSheet.create({
  picture: { width: 28, height: 28 },
  dim: { opacity: 0.45 },
  dictionary: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
});
