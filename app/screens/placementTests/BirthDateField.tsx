import { sqlDate, toDateCalendar } from '@/foundation/formatUtils';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { DayField } from '@/ui/DayField';
import type { Form } from '@/ui/useForm';
import type { TestingForm } from './testingForm';

const nothing = { campus: null, program: null, level: null, shift: null };

/**
 * A new date clears what was picked below, since that depends on the age. The question is in Khmer in both languages.
 */
export function BirthDateField({ form: { values, errors, change } }: { form: Form<TestingForm> }) {
  function ask(open: () => void) {
    if (!values.campus && !values.program && !values.level && !values.shift) return open();
    alert('', 'ការផ្លាស់ប្ដូរថ្ងៃកំណើត នឹងតំរូវអោយលោកអ្នកជ្រើសរើស សាខានិង កម្មវិធីសិក្សាម្ដងទៀត។', [
      { text: 'បោះបង់', style: 'cancel' },
      { text: 'ផ្លាស់ប្ដូរ', onPress: open },
    ]);
  }
  return (
    <DayField
      label={strings('dateOfBirth')}
      date={toDateCalendar(values.birthDate)}
      last={schoolTime()}
      error={errors.birthDate}
      onPick={(day) => change({ birthDate: sqlDate(day), ...nothing })}
      before={ask}
    />
  );
}
