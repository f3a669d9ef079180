import { type Ref, useRef, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ClassStudent, StudentCheckIn } from '@/foundation/records';
import { findRows } from '@/foundation/search';
import { PRESENT_STATUS_BUTTON } from '@/foundation/tables/buttonTables';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import { ActionSheet } from '@/ui/ActionSheet';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { Text } from '@/ui/Text';
import { useCombineRef } from '@/ui/useCombineRef';
import { textsOfStudent } from '@/views/people/textsOfStudent';
import { AttendanceStudentRow } from './AttendanceStudentRow';

type Student = ClassStudent['student'];

interface Props {
  modalRef: Ref<SheetHandle>;
  students: readonly ClassStudent[];
  /** The check-ins of the open session. */
  checkedIn: readonly StudentCheckIn[];
  /** The marks of this hour's session, even if it has ended. */
  marks: readonly StudentCheckIn[];
  message: string;
  onMessage: (message: string) => void;
  isOpening: boolean;
  onOpen: () => unknown;
  onMark: (student: Student, status: StudentCheckIn['checkInStatus']) => void;
}

/** The check-in of one hour. */
export function CheckInSheet({ modalRef, students, checkedIn, marks, onMark, ...rest }: Props) {
  const sheet = useCombineRef(modalRef);
  const statuses = useRef<SheetHandle>(null);
  const [search, setSearch] = useState('');
  const [marked, setMarked] = useState<Student>();

  const isIn = new Set(checkedIn.map(({ studentKey }) => studentKey));
  const pending = students.map(({ student }) => student).filter(({ key }) => !isIn.has(key ?? ''));
  const present = checkedIn.map(
    ({ studentKey, full_name, fileUrl, trx_id }): Student =>
      // The student may have left the class since.
      students.find(({ student }) => student.key === studentKey)?.student ?? {
        key: studentKey,
        full_name,
        fileUrl,
        trx_id,
      },
  );
  const sections = [
    { word: 'Pending', rows: pending },
    { word: 'Check-in', rows: present },
  ].map(({ word, rows }) => {
    const data = findRows<Student>(rows, search, (student) => textsOfStudent({ student }));
    return { title: `${word} ${data.length}`, data };
  });

  return (
    <BottomSheet hasButton modalRef={sheet} label={strings('checkAttendance')} height={760} scrolls={false}>
      <SectionList<Student>
        sections={sections}
        stickySectionHeadersEnabled
        keyboardShouldPersistTaps="handled"
        keyExtractor={({ key }, index) => `${key} ${index}`}
        contentContainerStyle={styles.content}
        ListHeaderComponent={
          <View style={styles.header}>
            <View style={styles.bar}>
              <Button title={strings('back')} variant="quiet" onPress={() => sheet.current?.close()} />
              <Button title={strings('P')} busy={rest.isOpening} onPress={rest.onOpen} />
            </View>
            <Input
              label={strings('message')}
              placeholder={strings('message')}
              multiline
              value={rest.message}
              onChange={rest.onMessage}
            />
            <Input kind="search" icon="search" placeholder="Search" value={search} onChange={setSearch} />
          </View>
        }
        renderSectionHeader={({ section }) => (
          <Text kind="heading" style={styles.title}>
            {section.title}
          </Text>
        )}
        renderItem={({ item }) => (
          <AttendanceStudentRow
            student={item}
            mark={marks.find(({ studentKey }) => studentKey === item.key)}
            onPress={() => {
              setMarked(item);
              statuses.current?.open();
            }}
          />
        )}
      />
      <ActionSheet
        modalRef={statuses}
        label={strings('Attendance')}
        entries={PRESENT_STATUS_BUTTON.map((status) => ({
          key: status.key,
          text: textIn(translator.locale, status),
          status,
        }))}
        onChoose={({ status }) => marked && onMark(marked, status)}
      />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  header: { gap: 12, paddingVertical: 12 },
  bar: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { paddingVertical: 10, backgroundColor: THEME.WHITE },
});
