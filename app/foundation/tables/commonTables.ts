/*
 * Gathers small lookup tables that pair a key with its texts, and sample data for charts as the
 * default export. Keys are unique only within their own table: key 2 is an approved request in one
 * and an unpaid payment in another. Some lists are built from the records of a table, so a changed
 * text shows in both.
 */
import { IMAGES } from '../images';

/** The state of a leave request. */
export const REQUEST_STATUS = {
  pending: { key: 1, text: 'Pending' },
  approved: { key: 2, text: 'Approved' },
  canceled: { key: 3, text: 'Rejected' },
} as const;

/**
 * The keys run parallel to those of `REQUEST_STATUS`, 1 to 3, but the texts differ: key 3 is
 * "Deny" here and "Rejected" there.
 */
export const PERMISSION_APPROVAL = {
  hold: { key: 1, text: 'រង់ចាំ', enText: 'Hold' },
  approve: { key: 2, text: 'អនុញ្ញាតិ', enText: 'Approved' },
  deny: { key: 3, text: 'បដិសេធ', enText: 'Deny' },
} as const;

/** Whether a lesson, a classwork or a leave request is still valid. */
export const statusObj = {
  active: { key: 1, text: 'Active' },
  disabled: { key: 2, text: 'Disabled' },
} as const;

export const paymentStatus = {
  paid: { key: 1, text: 'Paid' },
  unpaid: { key: 2, text: 'Unpaid' },
  prepaid: { key: 3, text: 'Prepaid' },
  void: { key: 4, text: 'Void' },
} as const;

export const ACCOUNT_TYPE = [
  { key: 1, text: 'Student Account' },
  { key: 2, text: 'Instructor Account' },
  { key: 3, text: 'Employee Account' },
  { key: 4, text: 'Guardian Account' },
] as const;

export const CHANGE_PASSWORD_TYPE = [
  { key: 1, text: 'Reset Password' },
  { key: 2, text: 'Change Password' },
] as const;

/**
 * The keys are in lower case, unlike the names of the entries, and equal the values that the
 * translator's locale takes.
 */
export const LANGUAGES_OBJ = {
  KH: { key: 'kh', text: 'ភាសាខ្មែរ', icon: IMAGES.FLAG },
  EN: { key: 'en', text: 'English', icon: IMAGES.ENGLISH_FLAG },
} as const;

export const LANGUAGES = [LANGUAGES_OBJ.KH, LANGUAGES_OBJ.EN] as const;

/** The subjects of the placement test. */
export const SUBJECT_DATA = {
  khmer: { key: 1, name: 'ភាសាខ្មែរ', enName: 'Khmer' },
  math: { key: 2, name: 'គណិតវិទ្យា', enName: 'Math' },
  english: { key: 3, name: 'ភាសាអង់គ្លេស', enName: 'English' },
} as const;

// In the order of their keys: the test uses a subject's key as the position of the next one.
const { khmer, math, english } = SUBJECT_DATA;
/**
 * Khmer has key 1, which is the index of math; math has key 2, the index of English; key 3 is past
 * the end.
 */
export const ARRAY_SUBJECT_DATA = [khmer, math, english] as const;
export const ARRAY_SUBJECT_DATA_IEP = [khmer, math, english] as const;
/**
 * Without math the rule still holds: key 1 of Khmer leads to English at index 1, and key 3 of
 * English is past the end. English before Khmer would break it, since key 3 would end the list at
 * once.
 */
export const ARRAY_SUBJECT_DATA_IEP_LV_1 = [khmer, english] as const;
export const ARRAY_SUBJECT_DATA_DEZ = [khmer, math] as const;

export const GRADE_SHEET_TYPES = [
  { key: 1, name: 'ពិន្ទុប្រចាំខែ', enName: 'Monthly Grade' },
  { key: 2, name: 'ពិន្ទុឆមាសទី I', enName: 'Semester I' },
  { key: 3, name: 'ពិន្ទុឆមាសទី II', enName: 'Semester II' },
] as const;

/** The months of grade sheets. Dates write some of them differently. */
export const MONTH_DATA = [
  { key: 1, kh: 'មករា', name: 'January', id: '01' },
  { key: 2, kh: 'កុម្ភះ', name: 'February', id: '02' },
  { key: 3, kh: 'មិនា', name: 'March', id: '03' },
  { key: 4, kh: 'មេសា', name: 'April', id: '04' },
  { key: 5, kh: 'ឧសភា', name: 'May', id: '05' },
  { key: 6, kh: 'មិថុនា', name: 'June', id: '06' },
  { key: 7, kh: 'កក្កដា', name: 'July', id: '07' },
  { key: 8, kh: 'សីហា', name: 'August', id: '08' },
  { key: 9, kh: 'កញ្ញា', name: 'September', id: '09' },
  { key: 10, kh: 'តុលា', name: 'October', id: '10' },
  { key: 11, kh: 'វិច្ឆកា', name: 'November', id: '11' },
  { key: 12, kh: 'ធ្នូ', name: 'December', id: '12' },
] as const;

/**
 * One value for each entry of `YEARS`, matched by position, from the latest year to the earliest.
 */
const SPENDINGS = [
  80.8, 76.2, 71.5, 68.9, 64.3, 60.7, 55.1, 52.6, 47.9, 44.2, 40.5, 36.8, 33.1, 30.4, 26.7, 23.9, 21.2, 18.5, 15.8,
  13.1, 10.4, 7.7, 5.1, 3.24,
];
/**
 * 25 years from 2016 back to 1992, less 2002, make 24, as many as there are spendings. The values
 * close up over the gap: 2003 takes 30.4 and 2001 takes 26.7.
 */
const YEARS = Array.from({ length: 25 }, (_, index) => 2016 - index).filter((year) => year !== 2002);

/** Sample series for charts. */
const sampleCharts = {
  spendingsPerYear: YEARS.map((year, index) => ({ year, value: SPENDINGS[index] ?? 0 })),
  spendingsLastMonth: [
    { number: 8, name: 'Speaking' },
    { number: 7, name: 'Listening' },
    { number: 16, name: 'Grammar' },
    { number: 23, name: 'Vocabulary' },
    { number: 42, name: 'Reading' },
  ],
};

export default sampleCharts;
