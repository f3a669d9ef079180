import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toMidDate } from '@/foundation/formatUtils';
import type { AcademicTerm } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { readDocument } from '@/stores/base/reads';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';

/** The year of the student's selected programme. */
export default observer(function AdmissionDetailScreen() {
  const { student } = useStores();
  const navigation = useAppNavigation();
  const [year, setYear] = useState<AcademicTerm | null>(null);
  const key = student.programAcademic?.admissionKey;
  const reading = useLoad(`admission ${key}`, async () => {
    setYear(null);
    if (!student.uid || !key) return;
    await student.fetchCurrentAdmission(student.uid, key);
    const ref = student.StudentCurrentAdmission?.academicYearRef;
    if (ref) setYear(await readDocument(ref));
  });
  const name = student.StudentCurrentAdmission?.academicYear?.name;
  return (
    <Page scrolls={false} bar={<TitleHeaderBar title={strings('studyProgram')} goBack={navigation.goBack} />}>
      <List
        {...reading}
        rows={key && name ? [name] : []}
        keyOf={(row) => row}
        renderRow={() => (
          <Card style={styles.card}>
            <View>
              <Text kind="note">{strings('year')}</Text>
              <Text kind="heading">{name}</Text>
            </View>
            {year && (
              <>
                <Text kind="note">{strings('admission')}</Text>
                <Day label={strings('startTerm')} date={year.startDate} />
                <Day label={strings('endTerm')} date={year.endDate} />
              </>
            )}
          </Card>
        )}
        empty={<EmptyState title={strings('studyProgram')} note={strings('noInformation')} />}
      />
    </Page>
  );
});

const Day = ({ label, date }: { label: string; date: AcademicTerm['startDate'] }) => (
  <View style={styles.day}>
    <Icon name="calendar" color={THEME.SUB_TEXT} />
    <Text style={styles.label}>{label}</Text>
    <Text kind="strong">{date && toMidDate(date)}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'column', alignItems: 'stretch', gap: 10 },
  day: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
});
