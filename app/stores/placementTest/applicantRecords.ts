import { ageFromDateOfBirthday } from '@/foundation/appHelpers';
import {
  academicTrainingProgramObj,
  academicYearObj,
  campusObj,
  createUniqueKey,
  pageKey,
  schoolObj,
  shiftObj,
  schoolDayKey,
  toDateKey,
} from '@/foundation/commonUtils';
import { readDay } from '@/foundation/dates';
import { parentPhone, studentObj } from '@/foundation/formatUtils';
import type { AcademicTerm, StudentProfile, TestingRegistrationInput } from '@/foundation/records';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { schoolTime } from '@/foundation/schoolTime';
import { statusObj, SUBJECT_DATA } from '@/foundation/tables/commonTables';
import { TestFeeStatus } from '@/foundation/tables/testingTables';

// The records that the school stores of an applicant. Its office expects every field, also the empty ones.

/** The app does not ask for these. */
const UNKNOWN = [
  'unique_code',
  'address',
  'trx_id',
  'email',
  'email_address',
  'pob',
  'marital_status',
  'nationality',
  'home_address',
  'work_place',
  'position',
  'parent_name',
  'spouse_name',
  'emergency_person_name',
  'emergency_relationship',
  'emergency_address',
  'emergency_phone',
  'english_school_name',
  'english_school_province',
  'english_school_year',
  'high_school_name',
  'high_school_province',
  'high_school_year',
  'college_school_name',
  'college_school_degree',
  'college_school_major',
  'college_school_year',
  'university_school_name',
  'university_school_degree',
  'university_school_major',
  'university_school_year',
  'graduate_school_name',
  'graduate_school_degree',
  'graduate_school_major',
  'graduate_school_year',
  'education_type_at_trx',
  'program_general',
  'create_by',
  'prepaid',
  'scholarship',
  'program_academic',
] as const;

const nothingOf = (names: readonly string[]) => Object.fromEntries(names.map((name) => [name, null]));

/** Younger applicants are not tested. */
const YOUNGEST = 6;

/** A person has the same code in each registration. */
export const uniqueCodeOf = ({ firstName, lastName, birthDate, gender }: TestingRegistrationInput) =>
  createUniqueKey(firstName, lastName, birthDate, gender.text ?? '');

const placeOf = (form: TestingRegistrationInput) => ({
  campus: campusObj(form.campus),
  campusKey: form.campus.key,
  schoolKey: SCHOOL.key,
  school: schoolObj(SCHOOL),
});

interface Ids {
  readonly uid: string;
  readonly testKey: string;
  readonly serialId: string;
}

export function newStudent(form: TestingRegistrationInput, { uid, testKey, serialId }: Ids): StudentProfile {
  const [firstName, lastName] = [form.firstName.toUpperCase(), form.lastName.toUpperCase()];
  const now = schoolTime();
  const profile = {
    ...nothingOf(UNKNOWN),
    key: uid,
    first_name: firstName,
    last_name: lastName,
    full_name: `${lastName} ${firstName}`,
    khmer_first_name: form.khFirstName,
    khmer_last_name: form.khLastName,
    gender: form.gender,
    serial_id: serialId,
    recent_test_key: testKey,
    is_trx_student: false,
    dob: readDay(form.birthDate),
    dobKey: toDateKey(readDay(form.birthDate)),
    page_key: pageKey(now),
    mobile_phone: form.phoneNumber,
    status: statusObj.active,
    create_date: now,
    create_date_key: schoolDayKey(now),
    is_student_WEMB: false,
    is_student_institute: true,
    is_student_academic: false,
    ...placeOf(form),
  };
  return profile;
}

interface Terms {
  readonly price: number | null;
  /** DEZ and IEP tests have several subjects, Khmer first. */
  readonly hasSubjects: boolean;
  readonly period: AcademicTerm | null;
}

export function newRegistration(
  form: TestingRegistrationInput,
  student: StudentProfile,
  { testKey, serialId }: Ids,
  { price, hasSubjects, period }: Terms,
) {
  const now = schoolTime();
  const birthday = readDay(form.birthDate);
  const age = ageFromDateOfBirthday(birthday);
  return {
    key: testKey,
    khmer_first_name: form.khFirstName,
    khmer_last_name: form.khLastName,
    first_name: form.firstName.toUpperCase().trim(),
    last_name: form.lastName.toUpperCase().trim(),
    full_name: `${form.lastName} ${form.firstName}`.toUpperCase().trim(),
    dob: birthday,
    gender: form.gender,
    mobile_phone: parentPhone(form.phoneNumber) ?? form.phoneNumber,
    note: form.remark,
    price,
    student: studentObj(student),
    isPaidTest: true,
    serial_id: serialId,
    admission_date: now,
    admission_date_key: schoolDayKey(now),
    create_date: now,
    create_date_key: schoolDayKey(now),
    status: statusObj.active,
    payment_type: null,
    subject_type: hasSubjects ? SUBJECT_DATA.khmer : null,
    shift: shiftObj(form.shift),
    program: academicTrainingProgramObj(form.program),
    programLevel: form.level ?? null,
    gradeKey: form.level?.gradeKey ?? null,
    trx_id: null,
    used: false,
    onlineTesting: true,
    page_key: pageKey(now),
    isPaid: TestFeeStatus.unpaid,
    interview: false,
    unique_code: uniqueCodeOf(form),
    noTakeTest: age < YOUNGEST,
    age,
    admission_term: academicYearObj(period),
    ...placeOf(form),
  };
}

export const newStudentAccount = (student: StudentProfile) => ({
  key: student.key,
  create_date: schoolTime(),
  create_by: null,
  status: statusObj.active,
  trx_id: null,
  email: null,
  fileUrl: null,
  displayName: student.full_name,
  studentKey: student.key,
  phone: student.mobile_phone,
  token: null,
  pinCode: null,
  student: studentObj(student),
  campus: student.campus,
  campusKey: student.campusKey,
  schoolKey: student.schoolKey,
  school: student.school,
});
