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
  /** Named in the second line. Exercises outside of the English course have none. */
  lesson?: Maybe<{ readonly name?: string }>;
  /** The part of the exercise that is done, from 0 to 1. */
  progress?: number;
  onBack: () => unknown;
  onDictionary?: () => unknown;
  onListSubActivity?: () => unknown;
  /** Replaces the icon of the list. */
  rightIcon?: IconName;
  rightLabel?: string;
  disabled?: boolean;
}

/** The header of every exercise, with its name, the progress and a button to the list of questions. */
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
