/*
 * Shows the people of one class as a searchable list, with the instructor's card as its header and
 * a row for each student. The caller holds the search text: typing goes out through the search
 * callback and comes back as a prop, which narrows the rows on the next render. The viewer and the
 * instructor are taken out of the students before the search runs. Parent accounts get a card and
 * rows without a press handler, so no chat can start from them.
 */
import { StyleSheet, View } from 'react-native';
import type { AuthorSummary, ClassStudent, InstructorSummary, Maybe } from '@/foundation/records';
import { findRows } from '@/foundation/search';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Input } from '@/ui/Input';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import type { Reading } from '@/ui/useLoad';
import { ClassmateRow } from './ClassmateRow';
import { TeacherCard } from './TeacherCard';
import { textsOfStudent } from './textsOfStudent';
import { column } from '@/ui/column';

interface Props {
  reading: Reading;
  /**
   * Without an instructor the list has no header at all, so the heading above the students is
   * missing too.
   */
  instructor: Maybe<InstructorSummary>;
  peopleStudents: readonly ClassStudent[];
  uid: Maybe<string>;
  /** Parents can't write to anybody here. */
  parentAccount: boolean;
  /** Lecturers see the students' IDs, and can only write to students. */
  isLecturer?: boolean;
  /**
   * While this holds text, a search without results shows an empty view. When it is blank, the
   * list gets no replacement and decides by itself what an empty class looks like.
   */
  searchValue: string;
  onSearch: (text: string) => void;
  /**
   * Receives the student with the fileUrl that the row hands over on press. It is spread last, so
   * it replaces the one stored with the student.
   */
  onChat: (peer: AuthorSummary) => unknown;
  /**
   * If left out, the instructor's card can't be pressed, whatever the account.
   */
  onChatTeacher?: (peer: InstructorSummary) => unknown;
  goBack: () => unknown;
}

export function PeopleListView({
  reading,
  instructor,
  peopleStudents,
  uid,
  parentAccount,
  isLecturer,
  searchValue,
  onChatTeacher,
  ...rest
}: Props) {
  // Compares both the entry's key and the student's own key, so a match on either one hides the
  // entry. With uid 'a', the entries { key: 'a' } and { key: 'x', student: { key: 'a' } } both go.
  // A missing uid or instructor is skipped by the check on other and hides nobody.
  const isListed = ({ key, student }: ClassStudent) =>
    ![uid, instructor?.key].some((other) => other && (other === key || other === student.key));
  const found = findRows(peopleStudents.filter(isListed), searchValue, textsOfStudent);
  return (
    <Page
      scrolls={false}
      bar={
        <View style={styles.bar}>
          <TitleHeaderBar noBorder title={strings('people')} goBack={rest.goBack} />
          <Input
            kind="search"
            icon="search"
            placeholder={strings('search')}
            value={searchValue}
            onChange={rest.onSearch}
            style={styles.search}
          />
        </View>
      }
    >
      <List
        short
        {...reading}
        rows={found}
        keyOf={({ key }) => key}
        renderRow={(row) => (
          <ClassmateRow
            item={row}
            isLecturer={isLecturer}
            onPress={parentAccount ? undefined : (fileUrl) => rest.onChat({ ...row.student, fileUrl })}
          />
        )}
        empty={searchValue ? <View /> : undefined}
        header={
          instructor && (
            <>
              <TeacherCard
                teacher={instructor}
                onPress={parentAccount || !onChatTeacher ? undefined : () => onChatTeacher(instructor)}
              />
              <Text kind="heading" style={styles.heading}>
                {strings(isLecturer ? 'students' : 'classmate')}
              </Text>
            </>
          )
        }
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  search: {
    ...column,
    paddingHorizontal: THEME.BODY_HORIZONTAL,
    paddingBottom: 12,
  },
  heading: { marginTop: 12 },
});
