import { useRef } from 'react';
import { sqlDate, toDateCalendar, toMidDate } from '@/foundation/formatUtils';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import type { SheetHandle } from '@/ui/BottomSheet';
import { DayPicker } from '@/ui/DayPicker';
import { PickedField } from '@/ui/PickedField';
import type { Form } from '@/ui/useForm';
import type { TestingForm } from './testingForm';

const nothing = { campus: null, program: null, level: null, shift: null };

/** What can be picked depends on the age, so a new date takes it all back. The question is Khmer in both languages. */
export function BirthDateField({ form: { values, change } }: { form: Form<TestingForm> }) {
  const picker = useRef<Pick<SheetHandle, 'open'>>(null);
  const date = toDateCalendar(values.birthDate);
  const open = () => picker.current?.open();

  function ask() {
    if (!values.campus && !values.program && !values.level && !values.shift) return open();
    alert('', 'ការផ្លាស់ប្ដូរថ្ងៃកំណើត នឹងតំរូវអោយលោកអ្នកជ្រើសរើស សាខានិង កម្មវិធីសិក្សាម្ដងទៀត។', [
      { text: 'បោះបង់', style: 'cancel' },
      { text: 'ផ្លាស់ប្ដូរ', onPress: open },
    ]);
  }

  return (
    <>
      <PickedField label={strings('dateOfBirth')} value={toMidDate(date)} icon="calendar" onPress={ask} />
      <DayPicker
        pickerRef={picker}
        date={date}
        label={strings('dateOfBirth')}
        onPick={(day) => change({ birthDate: sqlDate(day), ...nothing })}
      />
    </>
  );
}
