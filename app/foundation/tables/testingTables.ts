import type { Named, StoredFile } from '../records';
import { KVT_SCHOOL, ORVA_SCHOOL } from '../schoolFlavours';

/** The choices for an applicant's gender, and the last row of the sheet that asks for it. */
export const GenderList = [
  { key: 1, text: 'Male', khmer_text: 'ប្រុស' },
  { key: 2, text: 'Female', khmer_text: 'ស្រី' },
  { key: 3, text: 'Monk', khmer_text: 'ព្រះសង្ឃ' },
  { key: 4, text: 'Cancel', khmer_text: 'បោះបង់' },
] as const;

export const paymentType = [{ key: 2, text: 'Wing Online' }] as const;

/** Whether a test is paid for. */
export const TestFeeStatus = {
  paid: { key: 1, name: 'Paid' },
  unpaid: { key: 2, name: 'Unpaid' },
  prepaid: { key: 3, name: 'Prepaid' },
  void: { key: 4, name: 'Void' },
  disables: { key: 5, name: 'Disables' },
} as const;

type School = Named & { readonly file: StoredFile };

/** No page uses these schools. That of the app is `SCHOOL` in `schoolFlavours`. */
export const SCHOOL: School = {
  key: KVT_SCHOOL.key,
  khName: KVT_SCHOOL.khName,
  name: 'Orvanta International School',
  file: KVT_SCHOOL.file,
};

export const SCHOOL_ORVA: School = {
  key: ORVA_SCHOOL.key,
  khName: ORVA_SCHOOL.khName,
  name: ORVA_SCHOOL.name,
  file: KVT_SCHOOL.file,
};
