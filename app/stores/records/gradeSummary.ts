import type { GradeSheet, GradeSheetSummary, Maybe } from '@/foundation/records';
import { gradeSheetBatchMovementRef } from '@/foundation/refs/cloudRefs';
import { documentIn } from '@/platform/cloud/values';
import { readDocument } from '../base/reads';

/** The overall grade and the absences of one student in the month of a sheet. */
export const readGradeSummary = (
  { gradeSheetType, monthKey, batchKey }: GradeSheet,
  studentKey: Maybe<string>,
): Promise<GradeSheetSummary | null> =>
  readDocument(
    documentIn(gradeSheetBatchMovementRef(), `${gradeSheetType?.key}_${monthKey}_${batchKey}_${studentKey}`),
  );
