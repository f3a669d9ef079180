import { StyleSheet, View } from 'react-native';
import { gradeColor } from '@/foundation/appHelpers';
import type { SelectedGradeSheet } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { LottieLoader } from '@/ui/LottieLoader';
import { Notice } from '@/ui/Notice';
import { Page } from '@/ui/Page';
import { PhoneBar } from '@/ui/PhoneBar';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Scroller } from '@/ui/Scroller';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { kindOfSheet, monthOfSheet } from '@/views/grades/sheetTexts';
import { BAND, type SubjectRecord, type SubjectResult, SubjectScoreRow, SubjectTableHeader } from './SubjectTable';

interface Props {
  selection: SelectedGradeSheet | null;
  records: readonly SubjectRecord[];
  resultOf: (record: SubjectRecord) => SubjectResult;
  /** The subjects are still being read. */
  loading: boolean;
  /** The state of reading the results. */
  reading: Reading;
  language: Language;
  onSelect: (record: SubjectRecord) => (() => unknown) | undefined;
  goBack: () => unknown;
}

/** The grades of one month: the overall grade, the days of absence, and the result in each subject. */
export function GradeSheetDetailView({ selection, records, resultOf, loading, reading, language, ...acts }: Props) {
  if (!selection) {
    return (
      <Page bar={<TitleHeaderBar title={strings('gradeSheet')} goBack={acts.goBack} />}>
        <EmptyState title={strings('gradeSheet')} note={strings('noGradeSheet')} />
      </Page>
    );
  }
  const { gradeSheet, fetchedGrade } = selection;
  return (
    <Page scrolls={false} bar={<SheetBar selection={selection} language={language} goBack={acts.goBack} />}>
      {loading ? (
        <LottieLoader />
      ) : (
        <Scroller bounces={false} stickyHeaderIndices={[1]}>
          <View style={styles.band}>
            <PhoneBar look="white" />
            <View style={styles.totals}>
              <Total value={fetchedGrade?.totalAbsent} label={strings('absent')} />
              <Total value={fetchedGrade?.totalPermission} label={strings('permission')} />
            </View>
          </View>
          <SubjectTableHeader />
          <View style={styles.rows}>
            <Notice {...reading} />
            {records.map((record, index) => (
              <SubjectScoreRow
                key={`${gradeSheet.key} ${record.key}`}
                record={record}
                result={resultOf(record)}
                isUnread={!!reading.problem}
                index={index}
                language={language}
                onPress={acts.onSelect(record)}
              />
            ))}
          </View>
        </Scroller>
      )}
    </Page>
  );
}

interface BarProps {
  selection: SelectedGradeSheet;
  language: Language;
  goBack: () => unknown;
}

function SheetBar({ selection: { gradeSheet, fetchedGrade }, language, goBack }: BarProps) {
  const scale = fetchedGrade?.gradingScale;
  return (
    <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.band}>
      <View style={styles.bar}>
        <IconButton icon="chevron-left" label={strings('back')} size={28} color={THEME.WHITE} onPress={goBack} />
        <View style={styles.names}>
          <Text kind="heading" level={1} color={THEME.WHITE}>
            {kindOfSheet(gradeSheet, language)}
          </Text>
          <Text kind="label" color={THEME.WHITE}>
            {monthOfSheet(gradeSheet, language)}
          </Text>
        </View>
        {scale && (
          <View style={[styles.letter, { backgroundColor: gradeColor(scale.grade) }]}>
            <Text kind="heading" role="none" color={THEME.WHITE} style={styles.figure}>
              {scale.grade || '-'}
            </Text>
          </View>
        )}
      </View>
    </SafeAreaContainer>
  );
}

const Total = ({ value, label }: { value?: number | null; label: string }) => (
  <View style={styles.total}>
    <Text kind="heading" role="none" color={THEME.WHITE} style={styles.figure}>
      {value ?? 0}
    </Text>
    <Text kind="label" color={THEME.WHITE}>
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  band: { backgroundColor: BAND },
  bar: { ...column, flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 64, paddingRight: 15 },
  names: { flex: 1 },
  letter: { width: 45, height: 45, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  totals: { ...column, flexDirection: 'row', gap: 12, padding: THEME.BODY_HORIZONTAL },
  total: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 10,
    borderRadius: THEME.CARD_RADIUS,
    backgroundColor: 'rgba(0,0,0,.13)',
  },
  rows: { ...column },
  figure: { fontSize: THEME.FONT_H4 },
});
