import { StyleSheet, View } from 'react-native';
import { gradeColor } from '@/foundation/appHelpers';
import { formatMoney, textIn } from '@/foundation/formatUtils';
import type { GradeSheetStudent, Keyed, Maybe, ScheduleSubject } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { behindWhite } from '@/ui/accent';
import { Fading, Shape } from '@/ui/placeholders/shapes';
import { column } from '@/ui/column';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

/** The school's own colour, dark enough for white texts. */
export const BAND = behindWhite(THEME.PRIMARY, 4.5);

/** A class, or a course of the transcript, which already has its grade. */
export type SubjectRecord = Keyed & { readonly schedule_subject?: Maybe<ScheduleSubject> } & Partial<
    Pick<GradeSheetStudent, 'point' | 'result' | 'gradingScale'>
  >;
/** Undefined until it is known, and null if there is none. */
export type SubjectResult = (Keyed & Partial<GradeSheetStudent>) | null | undefined;

export const SubjectTableHeader = () => (
  <View style={styles.band}>
    <View style={styles.row}>
      <Text kind="label" color={THEME.WHITE} style={styles.subject}>
        {strings('subjectName')}
      </Text>
      <Text kind="label" color={THEME.WHITE} style={styles.score}>
        {strings('score')}
      </Text>
      <Text kind="label" color={THEME.WHITE} style={styles.grade}>
        {strings('gradeName')}
      </Text>
    </View>
  </View>
);

interface Props {
  record: SubjectRecord;
  result: SubjectResult;
  /** The result could not be read. */
  isUnread?: boolean;
  index: number;
  language: Language;
  /** Without it, the row is no button. */
  onPress?: () => unknown;
}

export const SubjectScoreRow = ({ record, result, isUnread, index, language, onPress }: Props) => {
  const letter = result?.gradingScale?.grade;
  const unknown = !isUnread && <Unknown />;
  return (
    <Touchable
      disabled={!onPress}
      onPress={onPress}
      style={({ hovered }) => [
        styles.row,
        { backgroundColor: index % 2 ? THEME.BACKGROUND_INPUT : THEME.WHITE },
        hovered && styles.hovered,
      ]}
    >
      <Text style={styles.subject}>{textIn(language, record.schedule_subject?.subject)}</Text>
      <View style={styles.score}>
        {result === undefined ? unknown : <Text>{result ? formatMoney(result.result) : '-'}</Text>}
      </View>
      <View style={styles.grade}>
        {result === undefined ? (
          unknown
        ) : (
          <Text kind="strong" color={gradeColor(letter)}>
            {letter ?? '-'}
          </Text>
        )}
      </View>
    </Touchable>
  );
};

const Unknown = () => (
  <Fading>
    <Shape width={26} height={12} />
  </Fading>
);

const styles = StyleSheet.create({
  band: { backgroundColor: BAND },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
  },
  hovered: { backgroundColor: THEME.BACKGROUND },
  subject: { flex: 2 },
  score: { flex: 1 },
  grade: { width: 64, alignItems: 'flex-start' },
});
