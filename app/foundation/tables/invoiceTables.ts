export const invoiceTypesObj = {
  testing: { key: 1, text: 'Testing' },
  tuitionFee: { key: 2, text: 'Tuition Fee' },
  shortCourse: { key: 3, text: 'Short Course' },
  abcCourse: { key: 4, text: 'Academic Bridging Course' },
  qota: { key: 5, text: 'QOTA' },
  miscellaneous: { key: 6, text: 'Miscellaneous' },
  scholarshipPenalty: { key: 7, text: 'Scholarship Penalty' },
  registrationFee: { key: 8, text: 'Registration Fee' },
  admissionFee: { key: 9, text: 'Admission Fee' },
  otherFee: { key: 10, text: 'Other Fee' },
} as const;

/**
 * The kinds of invoices by the names that other programs use. Three of them share key 2, so the key alone does not tell
 * them apart.
 */
export const invoiceTypeParams = {
  testing: invoiceTypesObj.testing,
  tuition_fee: invoiceTypesObj.tuitionFee,
  academic_program: { key: 2, text: 'Academic Tuition Fee' },
  institute_and_center: { key: 2, text: 'Institute Tuition Fee' },
  short_course: invoiceTypesObj.shortCourse,
  abc: invoiceTypesObj.abcCourse,
  miscellaneous: invoiceTypesObj.miscellaneous,
  scholarshipPenalty: invoiceTypesObj.scholarshipPenalty,
  registrationFee: invoiceTypesObj.registrationFee,
  admissionFee: invoiceTypesObj.admissionFee,
  otherFee: invoiceTypesObj.otherFee,
} as const;

export const enrollmentTypes = {
  WEMB: { key: 'WEMB', text: 'WEMB Program' },
  institute: { key: 'INSTITUTE', text: 'Institute program' },
  academic: { key: 'ACADEMIC', text: 'Academic Program' },
} as const;

/** No page uses this. The answers to a question are in `examTables`. */
export const TRUE_FALSE = [
  { key: 1, name: 'ត្រូវ', en_name: true },
  { key: 2, name: 'ខុស', en_name: false },
] as const;

export const TRUE_FALSE_OBJ = {
  TRUE: { key: 1, name: 'ត្រូវ' },
  FALSE: { key: 2, name: 'ខុស' },
} as const;

export { ArrayImage, bigSlide, Slide1, Slide2, Slide3 } from './sampleSlides';
