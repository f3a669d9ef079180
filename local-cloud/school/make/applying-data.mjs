// What an applicant can choose, and who has applied.
import { put, get, time, dayKey, key, school, active } from './lib.mjs';
import { campuses, shifts, term, year } from './people-data.mjs';
import './home-data.mjs';

/**
 * Compared by identity further down: the admission term is the year only when a programme holds
 * this very byYear object, so a copy with the same key would count as term based.
 */
const byTerm = { key: 2, name: 'Term Base' }, byYear = { key: 1, name: 'Year Base' };
export const testPrograms = {
  gep: { key: 'program_gep', name: 'General English (GEP)', khName: 'ភាសាអង់គ្លេសទូទៅ (GEP)', keyword: 'GENERAL ENGLISH (GEP)', programOption: byTerm },
  chinese: { key: 'program_chinese', name: 'Chinese Part-time', khName: 'ភាសាចិនក្រៅម៉ោង', keyword: 'CHINESE PART-TIME', programOption: byTerm },
  dez: { key: 'program_dez', name: 'Khmer School (DEZ)', khName: 'ចំណេះទូទៅខ្មែរ (DEZ)', keyword: 'KHMER SCHOOL (DEZ)', programOption: byYear },
  iep: { key: 'program_iep', name: 'Bilingual School (IEP)', khName: 'ចំណេះទូទៅពីរភាសា (IEP)', keyword: 'BILINGUAL SCHOOL (IEP)', programOption: byYear },
};
/**
 * Picks just these three fields, so a programme passed through it loses keyword and programOption.
 */
const short = ({ key, name, khName }) => ({ key, name, khName });
/** `tested`: the grade whose test is used, where two grades share one */
const level = (program, k, name, khName, order, tested) => ({
  key: k, name, khName, order, program: { key: program.key, name: program.name }, gradeKey: k, grade: tested ? tested.grade : { key: k, name, khName }, pay_full_admin_fee: false,
});
/**
 * Stands apart from testLevels because Grade 5 needs the finished object, and an object literal
 * cannot refer to itself while it is being built.
 */
const dez4 = level(testPrograms.dez, 'dez_grade_4', 'Grade 4', 'ថ្នាក់ទី 4', 4);
/**
 * Grade 5 keeps its own gradeKey, dez_grade_5, but its grade field is the one of dez4, with key
 * dez_grade_4. The other levels carry themselves in both fields.
 */
export const testLevels = {
  dez4, dez5: level(testPrograms.dez, 'dez_grade_5', 'Grade 5', 'ថ្នាក់ទី 5', 5, dez4),
  iep1: level(testPrograms.iep, 'iep_grade_1', 'Grade 1', 'ថ្នាក់ទី 1', 1), iep2: level(testPrograms.iep, 'iep_grade_2', 'Grade 2', 'ថ្នាក់ទី 2', 2),
};
/** the sets of the IEP level without math; the app knows it by this key */
export const noMath = 'QxWZbDYSxG28dNjjqI7A';
export const dezType = { key: 'exam_type_dez', name: 'DEZ' };
const nameOf = ({ key, name }) => ({ key, name });
Object.assign(get('testing_options/general'), {
  test_GEP: nameOf(testPrograms.gep), test_CHINESE: nameOf(testPrograms.chinese), test_DEZ: nameOf(testPrograms.dez), test_IEP: nameOf(testPrograms.iep),
  DEZ_TYPE: dezType, IEP_TESTING_KEY: { [testLevels.iep1.gradeKey]: noMath, [testLevels.iep2.gradeKey]: noMath },
});

// ---- beside the school's own campuses, which have the same keys
const { gep, chinese, dez, iep } = testPrograms;
for (const [campus, offered] of [[campuses.jasmine, [gep, chinese, dez, iep]], [campuses.riverside, [gep, dez]], [campuses.siemreap, [gep]]]) {
  const path = `campus/${campus.key}`;
  put('applying', path, short(campus));
  for (const p of offered) put('applying', `${path}/training_programs/${p.key}`, p);
  // A campus gets the levels of its own programmes only: jasmine all four, riverside the two DEZ
  // grades, siemreap none, since GEP has no levels here.
  for (const l of Object.values(testLevels)) if (offered.some(p => p.key === l.program.key)) put('applying', `${path}/training_levels/${l.key}`, l);
}
const afternoon = { key: 'shift_afternoon', name: 'Afternoon', khName: 'ពេលរសៀល' };
// Orders run 1, 2, 3 from the position in the array, and Sunday below continues with 4. The spread
// makes a new object, so the imported shifts stay unchanged.
[shifts.morning, afternoon, shifts.evening].forEach((s, i) => put('applying', `academics_shift/${s.key}`, { ...s, order: i + 1, status: active }));
put('applying', 'academics_shift/shift_sunday', { key: 'shift_sunday', name: 'Sunday', khName: 'ថ្ងៃអាទិត្យ', order: 4, status: { key: 2, text: 'Disabled' } });

// ---- applicants
/** the password of everybody who registers for a test, in the local cloud */
const password = '123456789';
const J = campuses.jasmine, khmer = { key: 1, name: 'ភាសាខ្មែរ', enName: 'Khmer' };
/** an account, with the registration that the app would have written so many days ago; `more` tells how the test went */
export function applicant([serial_id, last, first, khLast, khFirst, gender, days, phone, program, programLevel, ago], more = {}) {
  // Both record keys come from the lower-cased serial id: S40 gives applicant_s40 and testing_s40.
  // Serial ids must therefore differ by more than case, or two applicants would share the same
  // paths.
  const uid = `applicant_${serial_id.toLowerCase()}`, test = `testing_${serial_id.toLowerCase()}`, full_name = `${last} ${first}`.toUpperCase(), at = '10:20';
  const names = { first_name: first.toUpperCase(), last_name: last.toUpperCase(), khmer_first_name: khFirst, khmer_last_name: khLast, full_name };
  // Dates are counted back from the present through negative day offsets, and the three creation
  // fields use the same ago, so they agree with each other.
  const made = { create_date: time(-ago, at), create_date_key: dayKey(-ago), page_key: key(-ago, at) }, dob = time(-days, '00:00');
  // Every applicant is placed at jasmine, the one campus that offers all four programmes.
  const place = { campus: short(J), campusKey: J.key, school, schoolKey: school.key };
  // The copy of the applicant embedded in both the account and the test. It keeps the phone number
  // as given, 012000040.
  const student = { key: uid, id: null, trx_id: null, serial_id, TRXCODE: null, first_name: names.first_name, last_name: names.last_name, full_name, mobile_phone: phone, email_address: null, email: null, gender, program_academic: null, dob };
  // Here and in the account the phone loses its first character, so 012000040 becomes 12000040;
  // the test record keeps it whole. recent_test_key points to the test written below.
  put('applying', `students/${uid}`, {
    key: uid, trx_id: null, serial_id, unique_code: null, ...names, gender, dob, dobKey: dayKey(-days), mobile_phone: phone.slice(1), status: active, ...place, program_academic: null, placementTest: null, recent_test_key: test,
    is_trx_student: false, is_student_WEMB: false, is_student_academic: false, is_student_institute: true, create_by: null, ...made,
  });
  put('applying', `student_accounts/${uid}`, { key: uid, trx_id: null, email: null, displayName: full_name, studentKey: uid, phone: phone.slice(1), student, ...place, status: active, create_date: made.create_date, create_by: null, token: null, pinCode: null, fileUrl: null });
  // Without a level, as for GEP, subject_type, programLevel and gradeKey are all null. Age is in
  // whole years: 5420 / 365.25 is 14.8, so 14. `more` is spread last and so overrides the
  // defaults: S40 ends with used true, and gains isTakingTest.
  put('applying', `testing/${test}`, {
    key: test, ...names, dob, gender, mobile_phone: phone, note: '', price: 5, student, isPaidTest: true, serial_id, admission_date: made.create_date, admission_date_key: dayKey(-ago), status: active, payment_type: null,
    subject_type: programLevel ? khmer : null, shift: short(shifts.morning), program: { ...short(program), programOption: program.programOption }, programLevel, gradeKey: programLevel?.gradeKey ?? null, trx_id: null, used: false, onlineTesting: true,
    isPaid: { key: 2, name: 'Unpaid' }, interview: false, noTakeTest: false, age: Math.floor(days / 365.25), admission_term: program.programOption === byYear ? year : term, ...place, ...made, ...more,
  });
  return { uid, email: { $mail: serial_id }, password, who: `${full_name}, applicant ${serial_id} (${program.name})` };
}
/**
 * Has to be set before the list below, which calls applicant while the module loads.
 */
export const female = { key: 2, text: 'Female', khmer_text: 'ស្រី' }, male = { key: 1, text: 'Male', khmer_text: 'ប្រុស' };
// serial id, last, first, Khmer last, Khmer first, gender, days old, phone, programme, level, days since the registration
export const applicants = [
  applicant(['S40', 'Ros', 'Sreypov', 'រស់', 'ស្រីពៅ', female, 5420, '012000040', gep, null, 7], { used: true, isTakingTest: true }),
];
