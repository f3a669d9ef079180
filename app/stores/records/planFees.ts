import type { Maybe, PaymentOption, TestingOptions, TrainingLevel, TrainingSchoolFee } from '@/foundation/records';
import { storedNumber } from '@/foundation/typedDigits';
import { trainingLevelRef } from '@/foundation/refs/cloudRefs';
import { testingOptionRef } from '@/foundation/refs/testingRefs';
import { collectionIn } from '@/platform/cloud/values';
import { readDocument, readList } from '../base/reads';

/** All fees for a level at a campus, with every payment plan. */
export interface LevelFees {
  readonly options: TestingOptions | null;
  readonly level: TrainingLevel | null;
  readonly fees: readonly TrainingSchoolFee[];
}

export async function readLevelFees(campusKey: Maybe<string>, levelKey: Maybe<string>): Promise<LevelFees> {
  const ref = trainingLevelRef(campusKey, levelKey);
  const [options, level, fees] = await Promise.all([
    readDocument(testingOptionRef()),
    readDocument(ref),
    readList(collectionIn<TrainingSchoolFee>(ref, 'training_school_fee')),
  ]);
  return { options, level, fees: fees.map((fee) => ({ ...fee, amount: storedNumber(fee.amount) })) };
}

/** A bill without any fee would ask for nothing, and one with a fee that can't be counted for too little. */
export const canBeBilled = (fees: readonly TrainingSchoolFee[]) =>
  fees.length > 0 && fees.every(({ amount }) => storedNumber(amount) !== undefined);

/** An empty text and null count as 0, but a missing period does not. */
const owesAdminFee = (period: Maybe<number | string>) => period !== undefined && Number(period) === 0;

/** The fees of one plan. `adminFeePeriod` is that of the student's admission. */
export function feesOfPlan(
  plan: PaymentOption,
  { options, level, fees }: LevelFees,
  adminFeePeriod: Maybe<number | string>,
): readonly TrainingSchoolFee[] {
  const inPlan = (key: Maybe<string>) => fees.filter(({ paymentOption }) => paymentOption?.key === key);
  if (!level?.pay_full_admin_fee) return inPlan(plan.key);
  const tuition = inPlan(plan.key).find(({ fee }) => fee?.key === options?.tuition_fee?.key);
  const admin = inPlan(options?.payment_option_full_year?.key).find(({ fee }) => fee?.key === options?.admin_fee?.key);
  return [tuition, owesAdminFee(adminFeePeriod) ? admin : undefined].filter((fee) => fee !== undefined);
}
