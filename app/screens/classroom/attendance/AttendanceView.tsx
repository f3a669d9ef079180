import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ClassSession } from '@/foundation/records';
import { SURFACES } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { List } from '@/ui/List';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';

interface Props {
  day: string;
  sessions: readonly ClassSession[];
  goBack: () => unknown;
  onCheck: (session: ClassSession) => void;
  /** The sheet for the selected hour. */
  children: ReactNode;
}

export const AttendanceView = ({ day, sessions, goBack, onCheck, children }: Props) => (
  <Page scrolls={false} bar={<ModalHeader btnText={strings('back')} title={strings('Attendance')} onPress={goBack} />}>
    <List
      rows={sessions}
      keyOf={({ key }) => key ?? ''}
      renderRow={(session) => (
        <View style={styles.card}>
          <Text kind="heading" style={styles.day}>
            {day}
          </Text>
          <Text>{`${session.fromHours ?? ''} ${strings('to')}: ${session.toHours ?? ''}`}</Text>
          <Button
            title={strings('checkAttendance')}
            icon={['Ionicons', 'alarm-outline']}
            onPress={() => onCheck(session)}
            style={styles.button}
          />
        </View>
      )}
      empty={<EmptyState title={strings('checkIn')} note={`${strings('thereAreNoClassesToTakeAttendance')}${day}`} />}
    />
    {children}
  </Page>
);

const styles = StyleSheet.create({
  card: { ...SURFACES.card, gap: 4, padding: 16 },
  day: { textTransform: 'capitalize' },
  button: { marginTop: 12 },
});
