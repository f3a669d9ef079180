import { type Ref, useRef, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { ClassStudent, StudentCheckIn } from '@/foundation/records';
import { findRows } from '@/foundation/search';
import { PRESENT_STATUS_BUTTON } from '@/foundation/tables/buttonTables';
import { THEME } from '@/foundation/theme';
import { strings, translator } from '@/foundation/translator';
import type { MarkByHand } from '@/stores/lecturer/LecturerStore';
import { ActionSheet } from '@/ui/ActionSheet';
import { BottomSheet, type SheetHandle } from '@/ui/BottomSheet';
import { Button } from '@/ui/Button';
import { Heard } from '@/ui/Heard';
import { Input } from '@/ui/Input';
import { Scroller } from '@/ui/Scroller';
import { ShiftingRows } from '@/ui/ShiftingRows';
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
  /** Marks of this hour that are not stored yet. */
  onTheirWay: readonly MarkByHand[];
  message: string;
  onMessage: (message: string) => void;
  isOpening: boolean;
  onOpen: () => unknown;
  /** Returns whether the mark is stored. */
  onMark: (student: Student, status: StudentCheckIn['checkInStatus']) => Promise<boolean>;
}

/** The check-in of one hour. */
export function CheckInSheet({ modalRef, students, checkedIn, marks, onTheirWay, onMark, ...rest }: Props) {
  const sheet = useCombineRef(modalRef);
  const statuses = useRef<SheetHandle>(null);
  const [search, setSearch] = useState('');
  const [marked, setMarked] = useState<{ readonly student: Student; readonly name: string }>();
  const [lastMark, setLastMark] = useState('');

  async function mark({ student, name }: NonNullable<typeof marked>, status: StudentCheckIn['checkInStatus']) {
    if (await onMark(student, status)) setLastMark(`${name}: ${textIn(translator.locale, status)}`);
  }

  return (
    <BottomSheet hasButton modalRef={sheet} label={strings('checkAttendance')} height={760} scrolls={false}>
      <Heard role="status">{lastMark}</Heard>
      <ShiftingRows>
        <SectionList<Student>
          sections={sectionsOf(students, checkedIn, search)}
          stickySectionHeadersEnabled
          renderScrollComponent={(props) => <Scroller {...props} covered={0} />}
          keyExtractor={({ key }, index) => key ?? String(index)}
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
          renderItem={({ item }) => {
            const going = onTheirWay.findLast(({ studentKey }) => studentKey === item.key);
            return (
              <AttendanceStudentRow
                student={item}
                mark={going ?? marks.find(({ studentKey }) => studentKey === item.key)}
                isOnItsWay={!!going}
                onPress={(name) => {
                  setMarked({ student: item, name });
                  statuses.current?.open();
                }}
              />
            );
          }}
        />
      </ShiftingRows>
      <ActionSheet
        modalRef={statuses}
        label={strings('Attendance')}
        title={marked?.name}
        entries={PRESENT_STATUS_BUTTON.map((status) => ({
          key: status.key,
          text: textIn(translator.locale, status),
          status,
        }))}
        onChoose={({ status }) => marked && void mark(marked, status)}
      />
    </BottomSheet>
  );
}

/** The students who are still awaited, and those who have a mark in the open session. */
function sectionsOf(students: readonly ClassStudent[], checkedIn: readonly StudentCheckIn[], search: string) {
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
  return [
    { word: 'Pending', rows: pending },
    { word: 'Check-in', rows: present },
  ].map(({ word, rows }) => {
    const data = findRows<Student>(rows, search, (student) => textsOfStudent({ student }));
    return { title: `${word} ${data.length}`, data };
  });
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  header: { gap: 12, paddingVertical: 12 },
  bar: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { paddingVertical: 10, backgroundColor: THEME.WHITE },
});
