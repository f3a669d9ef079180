import { mobileValidate, sqlDate } from '@/foundation/formatUtils';
import { asText } from '@/foundation/html/markup';
import type {
  AcademicShift,
  Campus,
  Gender,
  Maybe,
  TestingRegistrationInput,
  TrainingLevel,
  TrainingProgram,
} from '@/foundation/records';
import { schoolTime } from '@/foundation/schoolTime';
import { GenderList } from '@/foundation/tables/testingTables';
import { strings, type TextKey } from '@/foundation/translator';
import type { Errors } from '@/ui/useForm';

export interface TestingForm {
  khLastName: string;
  khFirstName: string;
  lastName: string;
  firstName: string;
  gender: Gender;
  phoneNumber: string;
  /** `2010-01-31` */
  birthDate: string;
  campus: Campus | null;
  program: TrainingProgram | null;
  level: TrainingLevel | null;
  shift: AcademicShift | null;
  remark: string;
}

export const emptyForm: TestingForm = {
  khLastName: '',
  khFirstName: '',
  lastName: '',
  firstName: '',
  gender: GenderList[0],
  phoneNumber: '',
  birthDate: sqlDate(new Date(2010, 0, 1)),
  campus: null,
  program: null,
  level: null,
  shift: null,
  remark: '',
};

/** The names of programmes without levels. All others have them. */
const withoutLevels = ['GEP', 'Part-time'];
export const needsLevel = (program: Maybe<TrainingProgram>) =>
  !!program && !withoutLevels.some((name) => asText(program.name).includes(name));

const names = {
  khLastName: 'enterKhmerLastName',
  khFirstName: 'enterKhmerFirstName',
  lastName: 'enterLatinLastName',
  firstName: 'enterLatinFirstName',
} as const satisfies Partial<Record<keyof TestingForm, TextKey>>;

/** Phones put a blank behind a word. With it, the same person could register twice. */
const trimmed = (form: TestingForm): TestingForm => ({
  ...form,
  khLastName: form.khLastName.trim(),
  khFirstName: form.khFirstName.trim(),
  lastName: form.lastName.trim(),
  firstName: form.firstName.trim(),
});

/** What is wrong with the form. Missing names and a wrong number get a text, the rows are only marked. */
export function errorsOf(typed: TestingForm): Errors<TestingForm> {
  const form = trimmed(typed);
  const missing = Object.entries(names).filter(([name]) => !form[name as keyof typeof names]);
  const rows = {
    phoneNumber: !mobileValidate(form.phoneNumber) && (!form.phoneNumber || strings('pleaseEnterCorrectPhone')),
    birthDate: form.birthDate > sqlDate(schoolTime()),
    campus: !form.campus,
    program: !form.program,
    level: needsLevel(form.program) && !form.level,
    shift: !form.shift,
  };
  return {
    ...Object.fromEntries(missing.map(([name, text]) => [name, strings(text)])),
    ...Object.fromEntries(Object.entries(rows).filter(([, isWrong]) => isWrong)),
  };
}

/** The form as it is sent. Null if something is missing. */
export function completed(typed: TestingForm): TestingRegistrationInput | null {
  const form = trimmed(typed);
  const { campus, program, shift } = form;
  if (!campus || !program || !shift || Object.keys(errorsOf(form)).length) return null;
  return {
    ...form,
    campus,
    program,
    shift,
    firstName: form.firstName.toLocaleUpperCase(),
    lastName: form.lastName.toLocaleUpperCase(),
  };
}
