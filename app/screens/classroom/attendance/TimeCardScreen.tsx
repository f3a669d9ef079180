import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toMidDate_noTime } from '@/foundation/formatUtils';
import { logFailure, quietly } from '@/foundation/log';
import type { TimeCardRow } from '@/foundation/records';
import { findRows } from '@/foundation/search';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { useLecturerStore } from '@/stores/lecturer';
import { timeOfCard } from '@/stores/lecturer/timeCard';
import { Button } from '@/ui/Button';
import { GradientHeaderBar } from '@/ui/headers/GradientHeaderBar';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useIsMounted } from '@/ui/useIsMounted';
import { useLoad } from '@/ui/useLoad';
import { textsOfStudent } from '@/views/people/textsOfStudent';
import { TimeCardStudentRow } from './TimeCardStudentRow';

/** Lets a lecturer confirm the attendance of the day. */
export default observer(function TimeCardScreen() {
  const lecturer = useLecturerStore();
  const navigation = useAppNavigation();
  const isMounted = useIsMounted();
  const [search, setSearch] = useState('');
  const reading = useLoad('time card', lecturer.fetchStudentsInTimeAttendance);
  useEffect(() => void quietly('remarks', lecturer.fetchRemarkPolicy()), [lecturer]);

  async function choose(row: TimeCardRow) {
    if (lecturer.loadingConfirmTimeAttendance) return;
    if (!lecturer.isTimeCardCurrent()) return reading.onRetry();
    const isOpen = await lecturer.isTimeCardOpen().catch((error) => {
      logFailure('time card', error);
      alert(strings('wentWrong'));
      return false;
    });
    if (isOpen && isMounted.current) {
      navigation.navigate('SELECT_POLICY', { selectedPolicy: (remark) => void lecturer.saveRemark(row, remark) });
    }
  }

  return (
    <Page
      scrolls={false}
      bar={<GradientHeaderBar title={strings('verifyAttendance')} onBack={navigation.goBack} />}
      footer={
        <Button
          title={strings('confirm').toUpperCase()}
          busy={lecturer.loadingConfirmTimeAttendance}
          disabled={!lecturer.timeCardOf || lecturer.savingRemarks.length > 0}
          onPress={() =>
            // A list from an earlier part of the day would confirm the wrong entries.
            lecturer.isTimeCardCurrent()
              ? lecturer.onConfirmTimeAttendance(() => isMounted.current && navigation.goBack())
              : reading.onRetry()
          }
        />
      }
    >
      <List
        {...reading}
        loading={reading.loading || lecturer.loadingFetchStudentTimeAttendance}
        rows={findRows(lecturer.studentsTimeAttendance, search, textsOfStudent)}
        keyOf={({ key }) => key}
        renderRow={(row) => (
          <TimeCardStudentRow
            row={row}
            isSaving={lecturer.savingRemarks.includes(row.student.key ?? '')}
            onPress={() => choose(row)}
          />
        )}
        header={
          <View style={styles.header}>
            <Text color={THEME.SUB_TEXT}>{toMidDate_noTime(timeOfCard())}</Text>
            <Input kind="search" icon="search" placeholder={strings('search')} value={search} onChange={setSearch} />
          </View>
        }
        empty={search ? <View /> : undefined}
      />
    </Page>
  );
});

const styles = StyleSheet.create({ header: { gap: 12 } });
