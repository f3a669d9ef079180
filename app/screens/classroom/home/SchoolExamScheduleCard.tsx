import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { textIn, toMidDate } from '@/foundation/formatUtils';
import type { Maybe, SubjectExamWindow } from '@/foundation/records';
import { examSubjectRef } from '@/foundation/refs/cloudRefs';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { documentIn } from '@/platform/cloud/values';
import { behindWhite } from '@/ui/accent';
import { Icon } from '@/ui/Icon';
import { Late } from '@/ui/Late';
import { LoadingOverlay } from '@/ui/LoadingOverlay';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { useDocument } from '@/views/useDocument';

interface Props {
  title: string;
  subjects: readonly SubjectExamWindow[];
  doneSubjectKeys: Maybe<readonly string[]>;
  /** The subject that is being opened. */
  selectedExam: string | null;
  onSubject: (subject: SubjectExamWindow) => unknown;
}

/** The current school exam, with a row for each of its subjects. */
export const SchoolExamScheduleCard = ({ title, subjects, doneSubjectKeys, selectedExam, onSubject }: Props) => (
  <View style={styles.block}>
    <Text kind="heading">{title}</Text>
    {subjects.map((subject) => (
      <SubjectRow
        key={subject.key}
        subject={subject}
        isDone={!!doneSubjectKeys?.includes(subject.key)}
        isBusy={subject.key === selectedExam}
        onPress={() => onSubject(subject)}
      />
    ))}
  </View>
);

interface RowProps {
  subject: SubjectExamWindow;
  isDone: boolean;
  isBusy: boolean;
  onPress: () => unknown;
}

function SubjectRow({ subject, isDone, isBusy, onPress }: RowProps) {
  const names = useDocument(documentIn(examSubjectRef(), subject.subjectKey));
  const { fontScale } = useWindowDimensions();
  const times = (
    <View style={[styles.times, { width: TIMES * fontScale }]}>
      <Text kind="note">{`${strings('date')} ${toMidDate(subject.startDateTime)}`}</Text>
      <Text kind="note">{`${strings('from')} ${subject.fromHours ?? ''} - ${subject.toHours ?? ''}`}</Text>
    </View>
  );
  // Keeps the place of the row. Otherwise whoever touches a class below might open an exam.
  if (names === undefined) {
    return (
      <View aria-hidden style={[styles.row, styles.unknown]}>
        {times}
      </View>
    );
  }
  return (
    <Late>
      <Touchable disabled={isDone || isBusy} onPress={onPress} style={styles.row}>
        <View style={styles.clock}>
          <Icon name={['Ionicons', 'alarm']} size={44} color={THEME.BACKGROUND_PRIMARY} />
        </View>
        <View style={[styles.name, { flexBasis: NAME * fontScale }]}>
          <Text kind="strong" style={styles.grow}>
            {textIn(translator.locale, names)}
          </Text>
          {isDone && (
            <View style={styles.done}>
              <Icon name="check" size={14} color={THEME.WHITE} />
              <Text kind="label" color={THEME.WHITE}>
                {strings('doneExam')}
              </Text>
            </View>
          )}
        </View>
        {times}
        {isBusy && <LoadingOverlay size="small" />}
      </Touchable>
    </Late>
  );
}

/** The least width of a name. */
const NAME = 94;
/** The same in all rows, so that the texts are in line. */
const TIMES = 172;

const styles = StyleSheet.create({
  block: { gap: 6 },
  // As low as possible, since the classes of the day are below and would be out of sight on a small phone. Large texts
  // wrap.
  row: {
    ...SURFACES.card,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    paddingVertical: 7,
    paddingLeft: 14,
    paddingRight: 34,
    overflow: 'hidden',
  },
  unknown: { opacity: 0 },
  clock: { position: 'absolute', right: -10, bottom: -8 },
  name: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1 },
  times: { maxWidth: '100%' },
  done: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 2,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: behindWhite(THEME.COLOR_CORRECT, 4.5),
  },
});
