/*
 * Makes the kind and the month of a grade sheet into texts, in the language that the caller
 * passes.
 */
import { gradeSheetKind } from '@/foundation/appHelpers';
import { textIn } from '@/foundation/formatUtils';
import type { GradeSheet } from '@/foundation/records';
import type { Language } from '@/foundation/translator';

export const kindOfSheet = ({ gradeSheetType }: GradeSheet, language: Language) =>
  textIn(language, gradeSheetKind(gradeSheetType));

/**
 * Without a year the trim removes the space left after the month.
 */
export const monthOfSheet = ({ month, year }: GradeSheet, language: Language) =>
  `${textIn(language, month)} ${year?.name ?? ''}`.trim();
