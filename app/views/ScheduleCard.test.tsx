import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ClassSchedule } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { cloud, documentRef } from '@/platform/cloud/memory';
import { openedLinks } from '@/platform/links/memory';
import { ScheduleCard } from './ScheduleCard';

const maths: ClassSchedule = {
  key: 'maths',
  instructor: { key: 'teacher_1' },
  batch: { key: 'batch_8a', name: '8A' },
};
const hour = (date: readonly string[], start: string) => ({ date, time: { start, end: 'later' } });

const show = (schedule: ClassSchedule, onSelected = jest.fn()) =>
  render(
    <ScheduleCard
      schedules={schedule}
      scheduleId={schedule.key}
      courseTitle="Mathematics"
      arrayDateTime={[
        hour(['friday'], '07:30 am'),
        hour(['monday', 'wednesday'], '09:20 am'),
        hour(['monday', 'wednesday'], '08:00 am'),
      ]}
      roomFloorBuilding1="A12"
      language="en"
      onSelected={onSelected}
    />,
  );

test('a class shows its teacher as they come and go, and opens', async () => {
  const teacher = { key: 'teacher_1', last_name: 'Oum', first_name: 'Veasna', mobile_phone: '012000201' };
  await cloud.write({ set: documentRef('employees/teacher_1'), fields: teacher });
  const open = jest.fn();
  await show(maths, open);
  expect(await screen.findByText('Oum Veasna')).toBeTruthy();
  expect(screen.getByText('Class: 8A, Room: A12')).toBeTruthy();

  const shows = (color: string) => JSON.stringify(screen.toJSON()).includes(`"backgroundColor":"${color}"`);
  const become = (status: string) => act(() => cloud.presence.update('status/teacher_1', { status }));
  await become('online');
  await waitFor(() => expect(shows(THEME.COLOR_CORRECT)).toBe(true));
  await become('away');
  await waitFor(() => expect(shows(THEME.COLOR_INCORRECT)).toBe(true));
  await become('offline');
  await waitFor(() => expect(shows(THEME.COLOR_INCORRECT)).toBe(false));

  await fireEvent.press(screen.getByRole('button', { name: 'Mathematics' }));
  expect(open).toHaveBeenCalledTimes(1);
  await fireEvent.press(screen.getByRole('button', { name: '012000201' }));
  expect(openedLinks).toEqual(['tel:012000201']);
  expect(open).toHaveBeenCalledTimes(1);
});

test('hours stand under their weekdays: the latest start first, and within the same days the earliest', async () => {
  await show({ ...maths, instructor: { key: 'nobody' } });
  expect(await screen.findAllByText('Unknown')).toHaveLength(2);
  const shown = screen.getAllByText(/LATER|\u17d2/).map(({ children }) => children.join(''));
  expect(shown).toEqual(['ច័ន្ទ / ពុធ', '08:00 AM - LATER', '09:20 AM - LATER', 'សុក្រ', '07:30 AM - LATER']);
});
