import { type RouteProp, useRoute } from '@react-navigation/native';
import { dayjs, schoolDay } from '@/foundation/dates';
import type { Routes } from '@/foundation/routes';
import { MonthGrid } from '@/ui/calendar/MonthGrid';
import { nameOfMonth } from '@/ui/calendar/months';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { Section } from '@/views/Section';

/** The length of a school year. */
const MONTHS = 12;

export default function SelectDueDateScreen() {
  const { goBack } = useAppNavigation();
  const { selectDateHandler, dueDay } = useRoute<RouteProp<Routes, 'SELECT_DUE_DATE'>>().params;
  const today = dayjs(schoolDay());
  const thisMonth = today.startOf('month');
  const months = Array.from({ length: MONTHS }, (_, index) => thisMonth.add(index, 'month').toDate());

  function choose(day: Date) {
    selectDateHandler(day);
    goBack();
  }

  return (
    <Page bar={<ModalHeader title="Select date" onPress={goBack} />}>
      {months.map((month) => (
        <Section key={month.toISOString()}>
          <Text kind="heading">{nameOfMonth(month)}</Text>
          <MonthGrid month={month} chosen={dueDay ?? today.toDate()} onDay={choose} />
        </Section>
      ))}
    </Page>
  );
}
