/*
 * Shows one grade sheet as a card that loads its own summary. The summary is read through
 * `useLoad` and kept in the state of the card, with a placeholder shown meanwhile and a notice if
 * nothing could be read. A press hands on the sheet together with the summary, so that the
 * receiver need not read it again.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GradeSheet, GradeSheetSummary, SelectedGradeSheet } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { Card } from '@/ui/Card';
import { Notice } from '@/ui/Notice';
import { CardPlaceholder } from '@/ui/placeholders/CardPlaceholder';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { kindOfSheet, monthOfSheet } from './sheetTexts';

interface Props {
  sheet: GradeSheet;
  language: Language;
  /** Reads the summary of the student whose list it is. */
  readSummary: (sheet: GradeSheet) => Promise<GradeSheetSummary | null>;
  onPress: (selection: SelectedGradeSheet) => unknown;
}

/** The grades of one month, with the days of absence. */
export function GradeSheetCard({ sheet, language, readSummary, onPress }: Props) {
  // Null until the first reading ends, and also when `readSummary` finds no summary. In the second
  // case the card is shown all the same, and `onPress` gets null as `fetchedGrade`.
  const [fetchedGrade, setFetchedGrade] = useState<GradeSheetSummary | null>(null);
  const reading = useLoad(`summary of ${sheet.key}`, () => readSummary(sheet).then(setFetchedGrade));
  // A problem ends the placeholder even while loading goes on. The notice then takes its place
  // only if there is no summary yet; one that was read before stays on the card.
  if (reading.loading && !reading.problem) return <CardPlaceholder />;
  if (reading.problem && !fetchedGrade) return <Notice {...reading} />;
  return (
    <Card onPress={() => onPress({ gradeSheet: sheet, fetchedGrade })} style={styles.card}>
      <View style={styles.names}>
        <Text kind="strong">{kindOfSheet(sheet, language)}</Text>
        <Text kind="note">{monthOfSheet(sheet, language)}</Text>
      </View>
      <View style={styles.counts}>
        <Count value={fetchedGrade?.totalAbsent} label={strings('absent')} color={THEME.COLOR_WRONG} />
        <Count value={fetchedGrade?.totalPermission} label={strings('permission')} color={THEME.BLUE} />
      </View>
    </Card>
  );
}

/**
 * A missing or null value is written as 0.
 */
const Count = ({ value, label, color }: { value?: number | null; label: string; color: string }) => (
  <View style={styles.count}>
    <Text kind="heading" role="none" color={color}>
      {value ?? 0}
    </Text>
    <Text kind="note">{label}</Text>
  </View>
);

/**
 * The names ask for a width of 140 and the counts for at least 64 + 14 + 64 = 142, so a card with
 * less than about 282 inside wraps the counts onto a second line, where the automatic margin keeps
 * them at the right.
 */
const styles = StyleSheet.create({
  card: { flexWrap: 'wrap' },
  names: { flexGrow: 1, flexShrink: 1, flexBasis: 140 },
  // On the smallest phones they stand below the names.
  counts: { flexDirection: 'row', gap: 14, marginLeft: 'auto' },
  count: { alignItems: 'center', minWidth: 64 },
});
