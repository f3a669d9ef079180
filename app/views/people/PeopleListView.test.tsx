import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { cloud, documentRef } from '@/platform/cloud/memory';
import { phone } from '@/ui/testKit';
import { PeopleListView } from './PeopleListView';

type Props = ComponentProps<typeof PeopleListView>;

const row = (key: string, full_name: string, trx_id: string) => ({
  key: `row_${key}`,
  student: { key, full_name, trx_id },
});
const people = [
  row('rithy', 'Sovann Rithy', '1001'),
  row('sreymom', 'Keo Sreymom', '1002'),
  row('newcomer', 'Heng Visal', '1003'),
  row('teacher', 'Oum Veasna', 'T001'),
];
const nothing = () => {};

async function show(more: Partial<Props> = {}) {
  const profile = { key: 'sreymom', full_name: 'Keo Sreymom', fileUrl: 'sreymom.jpg' };
  await cloud.write({ set: documentRef('students/sreymom'), fields: profile });
  await render(
    <SafeAreaProvider initialMetrics={phone}>
      <PeopleListView
        instructor={{ key: 'teacher', full_name: 'Oum Veasna' }}
        peopleStudents={people}
        reading={{}}
        uid="rithy"
        parentAccount={false}
        searchValue=""
        onSearch={nothing}
        onChat={nothing}
        onChatTeacher={nothing}
        goBack={nothing}
        {...more}
      />
    </SafeAreaProvider>,
  );
  await screen.findByText('Keo Sreymom');
}

test('a student finds the teacher once, the others with their photos, and not themselves', async () => {
  const onChat = jest.fn();
  const onChatTeacher = jest.fn();
  await show({ onChat, onChatTeacher });
  expect(screen.getAllByText('Oum Veasna')).toHaveLength(1);
  expect(screen.queryByText('Sovann Rithy')).toBeNull();
  await fireEvent.press(await screen.findByText('Unknown'));
  await fireEvent.press(screen.getByText('Keo Sreymom'));
  await fireEvent.press(screen.getByText('Oum Veasna'));
  expect(onChat.mock.calls).toMatchObject([
    [{ key: 'newcomer', fileUrl: null }],
    [{ key: 'sreymom', fileUrl: 'sreymom.jpg' }],
  ]);
  expect(onChatTeacher).toHaveBeenCalledTimes(1);
});

test('a parent writes to nobody; a search leaves the teacher in view', async () => {
  const onChat = jest.fn();
  await show({ parentAccount: true, searchValue: 'sREY 1002', onChat, onChatTeacher: onChat });
  expect(screen.queryByText('Unknown')).toBeNull();
  await fireEvent.press(screen.getByText('Keo Sreymom'));
  await fireEvent.press(screen.getByText('Oum Veasna'));
  expect(onChat).not.toHaveBeenCalled();
});
