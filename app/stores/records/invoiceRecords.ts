import { addMonth, trainingFeeObj } from '@/foundation/appHelpers';
import { campusObj, pageKey, schoolDayKey, sumArrayElement, toDateKey, userObj } from '@/foundation/commonUtils';
import { studentObj } from '@/foundation/formatUtils';
import type {
  AcademicTerm,
  Account,
  Invoice,
  Maybe,
  Named,
  StudentProfile,
  TrainingSchoolFee,
  TranscriptAdmission,
} from '@/foundation/records';
import { createId, studentProfileRef, termRef } from '@/foundation/refs/cloudRefs';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { schoolTime } from '@/foundation/schoolTime';
import { paymentStatus } from '@/foundation/tables/commonTables';
import { enrollmentTypes, invoiceTypesObj } from '@/foundation/tables/invoiceTables';
import { documentIn, documentRef } from '@/platform/cloud/values';

/** Everything needed to make an invoice. */
interface InvoiceOrder {
  readonly fees: readonly TrainingSchoolFee[];
  readonly admission: TranscriptAdmission;
  /** The student or parent who pays in the app. */
  readonly user: Account;
  readonly student: Partial<StudentProfile>;
  readonly issueYear: Maybe<AcademicTerm>;
  /** The kind of fee that counts as tuition. */
  readonly tuition: Maybe<Named>;
}

/** The header of an invoice and its lines, one for each fee. */
export function buildInvoice({ fees, admission, user, student, issueYear, tuition }: InvoiceOrder): readonly Invoice[] {
  const now = schoolTime();
  const headerKey = createId();
  const isTuition = ({ fee }: TrainingSchoolFee) => !!tuition && fee?.key === tuition.key;
  const tuitionPlan = fees.find(isTuition)?.paymentOption;
  const toDate = tuitionPlan ? addMonth(tuitionPlan.period ?? 0) : null;
  const { trainingGrade: level, trainingProgram: program, shift, campus } = admission;
  const inCampus = ['stores', SCHOOL.key, 'campus', campus?.key] as const;

  const shared = {
    headerRef: headerKey,
    display_program: program?.name,
    display_level: level?.grade?.name,
    display_shift: shift?.name ?? 'Morning',
    invoice_no: null,
    student: studentObj(student),
    studentKey: student.key,
    studentRef: documentIn(studentProfileRef(), student.key),
    isPaid: paymentStatus.unpaid,
    program: admission.program_academic,
    enrollment_type: enrollmentTypes.WEMB,
    invoice_date: now,
    invoice_date_key: schoolDayKey(now),
    isVoid: false,
    byAdmission: true,
    isEnrollVerify: true,
    issue_year: issueYear,
    issue_yearKey: issueYear?.key,
    issue_yearRef: documentIn(termRef(), issueYear?.key),
    campus: campusObj(student.campus),
    campusGrade: campus,
    payment_year: null,
    shiftKey: null,
    school_fee_type: null,
    schoolSession: null,
    penaltyRef: null,
    penalty: null,
    scholarshipRef: null,
    scholarship: null,
    loan: null,
    prepaidRef: null,
    prepaid: null,
    create_date: now,
    create_date_key: schoolDayKey(now),
    create_by: userObj(user),
    page_key: pageKey(now),
    fromDate: now,
    fromDateKey: toDateKey(now),
    toDate,
    toDateKey: toDate && toDateKey(toDate),
  };

  const total = sumArrayElement(fees.map(({ amount }) => amount));
  const header = {
    ...shared,
    key: headerKey,
    isHeader: true,
    description: tuitionPlan?.name ?? null,
    course: null,
    invoice_type: invoiceTypesObj.tuitionFee,
    fee_category: tuition,
    price: total,
    amount: total,
  };

  const lines = fees.map((fee) => {
    const course = isTuition(fee) ? level : fee.fee;
    return {
      ...shared,
      key: createId(),
      isHeader: false,
      description: course?.name,
      course,
      invoice_type: isTuition(fee) ? invoiceTypesObj.tuitionFee : invoiceTypesObj.otherFee,
      fee_category: fee.fee,
      paymentOption: fee.paymentOption,
      price: fee.amount,
      amount: fee.amount,
      isFreshmen: false,
      trainingLevelKey: level?.key,
      trainingLevelRef: documentRef(...inCampus, 'training_levels', level?.key),
      trainingProgramKey: program?.key,
      trainingProgramRef: documentRef(...inCampus, 'training_programs', program?.key),
      fee: trainingFeeObj(fee),
      feeKey: fee.key,
      feeRef: documentRef(...inCampus, 'training_levels', level?.key, 'training_school_fee', fee.key),
    };
  });
  return [header, ...lines];
}
