import { gradeSheetKind } from '@/foundation/appHelpers';
import type { GradeSheet, GradeSheetSummary } from '@/foundation/records';
import { gradeSheetBatchMovementRef } from '@/foundation/refs/cloudRefs';
import { documentIn } from '@/platform/cloud/values';
import { readDocument } from '../base/reads';
import type { GradeOwner } from './gradeRecords';

/** The overall grade and the absences of one student in the month of a sheet, which may be that of another batch. */
export const readGradeSummary = (
  { gradeSheetType, monthKey }: GradeSheet,
  { batch, student }: GradeOwner['gradeKeys'],
): Promise<GradeSheetSummary | null> => {
  const { key } = gradeSheetKind(gradeSheetType);
  return readDocument(documentIn(gradeSheetBatchMovementRef(), `${key}_${monthKey}_${batch}_${student}`));
};
