import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Account, SelectedGradeSheet } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { useStores } from '@/stores';
import { type GradeOwner, recordsOf } from '@/stores/records/gradeRecords';
import { readGradeSummary } from '@/stores/records/gradeSummary';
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

interface Props {
  person: Account;
  /** The store that holds the grades. */
  followed: Pick<GradeOwner, 'gradeKeys' | 'gradeSheets'>;
  read: () => Promise<unknown>;
  onSheet: (sheet: SelectedGradeSheet) => void;
  header?: ReactNode;
}

/** A student's grades, with a card for each month. */
export const MonthlyGradesView = observer(function MonthlyGradesView({
  person,
  followed,
  read,
  onSheet,
  header,
}: Props) {
  const { auth } = useStores();
  const navigation = useAppNavigation();
  const reading = useLoad(`grade sheets of ${recordsOf(followed)}`, read);
  return (
    <Page
      scrolls={false}
      bar={
        <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
          <View style={styles.row}>
            <IconButton icon="chevron-left" label={strings('back')} size={28} onPress={navigation.goBack} />
            <Picture source={person.fileUrl ?? THEME.AVATAR_ACCOUNT} size={40} round />
            <View style={styles.names}>
              <Text kind="strong" role="heading" numberOfLines={1}>
                {person.full_name}
              </Text>
              <Text kind="note">{person.trx_id}</Text>
            </View>
          </View>
        </SafeAreaContainer>
      }
    >
      <List
        {...reading}
        header={header}
        rows={reading.loading ? [] : followed.gradeSheets}
        keyOf={({ key }) => key}
        renderRow={(sheet) => (
          <GradeSheetCard
            sheet={sheet}
            language={auth.language}
            readSummary={(of) => readGradeSummary(of, followed.gradeKeys)}
            onPress={onSheet}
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
