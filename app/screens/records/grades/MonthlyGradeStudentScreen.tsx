import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { readGradeSummary } from '@/stores/gradeSummary';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { EmptyState } from '@/ui/EmptyState';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { useLoad } from '@/ui/useLoad';
import { GradeSheetCard } from '@/views/grades/GradeSheetCard';

/** The student's own grades, a card for each month. */
export default observer(function MonthlyGradeStudentScreen() {
  const { auth, student } = useStores();
  const navigation = useAppNavigation();
  const { account } = student;
  const reading = useLoad('grade sheets', () => student.fetchGradeSheet());
  return (
    <Page
      scrolls={false}
      bar={
        <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
          <View style={styles.row}>
            <IconButton icon="chevron-left" label={strings('back')} size={28} onPress={navigation.goBack} />
            <Picture source={account.fileUrl ?? THEME.AVATAR_ACCOUNT} size={40} round />
            <View style={styles.names}>
              <Text kind="strong" role="heading" numberOfLines={1}>
                {account.full_name}
              </Text>
              <Text kind="note">{account.trx_id}</Text>
            </View>
          </View>
        </SafeAreaContainer>
      }
    >
      <List
        {...reading}
        rows={reading.loading ? [] : student.gradeSheets}
        keyOf={({ key }) => key}
        renderRow={(sheet) => (
          <GradeSheetCard
            sheet={sheet}
            language={auth.language}
            readSummary={(of) => readGradeSummary(of, account.key)}
            onPress={(selection) => student.onSelectedGradeSheet(selection, navigation)}
          />
        )}
        empty={<EmptyState title={strings('gradeSheet')} note={strings('noGradeSheet')} />}
      />
    </Page>
  );
});

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: { ...column, flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 62, paddingRight: 15 },
  names: { flex: 1 },
});
