import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { GradeSheet, TranscriptCourse } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { column } from '@/ui/column';
import { BackTitle } from '@/ui/headers/BackTitle';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { kindOfSheet, monthOfSheet } from '@/views/grades/sheetTexts';
import { SubjectScoreRow, SubjectTableHeader } from './SubjectTable';

interface Row {
  readonly course: TranscriptCourse;
  readonly index: number;
}

const titleOf = (sheet: GradeSheet, language: Language) =>
  [kindOfSheet(sheet, language), sheet.name, monthOfSheet(sheet, language)].filter(Boolean).join(' ');

/** All grades of a student or of a parent's child, by month. */
export default observer(function GradeTranscriptScreen() {
  const { auth, parent, student } = useStores();
  const navigation = useAppNavigation();
  const followed = parent.childAccount ? parent : student;
  const reading = useLoad('transcript', () => followed.fetchGradeTranscript());
  const rows = followed.allGradeByTranscript.flatMap(({ data }) =>
    data.map((course, index): Row => ({ course, index })),
  );
  return (
    <Page
      scrolls={false}
      bar={
        <>
          <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
            <View style={styles.title}>
              <BackTitle title={strings('grade')} onBack={navigation.goBack} />
            </View>
          </SafeAreaContainer>
          <SubjectTableHeader />
        </>
      }
    >
      <List
        {...reading}
        rows={reading.loading ? [] : rows}
        keyOf={({ course }) => course.key}
        renderRow={({ course, index }, place) => (
          <View style={styles.wide}>
            {index === 0 && course.gradeSheet && (
              <Text kind="strong" role="heading" style={[styles.month, place > 0 && styles.next]}>
                {titleOf(course.gradeSheet, auth.language)}
              </Text>
            )}
            <SubjectScoreRow
              record={course}
              result={course}
              index={index}
              language={auth.language}
              onPress={() => navigation.navigate('VIEW_GRADE_COMMENT', { grade: course })}
            />
          </View>
        )}
        gap={0}
      />
    </Page>
  );
});

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE },
  title: { ...column, flexDirection: 'row', padding: 6 },
  // In line with the headings of the columns.
  wide: { marginHorizontal: -THEME.BODY_HORIZONTAL },
  month: { paddingBottom: 8, paddingHorizontal: THEME.BODY_HORIZONTAL },
  next: { paddingTop: 20 },
});
