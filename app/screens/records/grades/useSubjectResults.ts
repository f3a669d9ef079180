import { useState } from 'react';
import { gradeSheetKind } from '@/foundation/appHelpers';
import { asText } from '@/foundation/html/markup';
import type { DateKey, GradeSheet, GradeSheetStudent } from '@/foundation/records';
import { useLoad } from '@/ui/useLoad';
import type { SubjectRecord, SubjectResult } from './SubjectTable';

type Results = Readonly<Record<string, GradeSheetStudent | null | undefined>>;

export type ReadResult = (
  classKey: string,
  monthKey: DateKey,
  done: (result: GradeSheetStudent | null) => void,
  kind: GradeSheet['gradeSheetType'],
) => Promise<unknown>;

/** Courses of a transcript have their grade already. For a class it has to be read from the month's sheet. */
const isGraded = ({ point }: SubjectRecord) => !!point;

/** The results of all subjects on the sheets of one kind in a month. Each is added as soon as it is read. */
export function useSubjectResults(records: readonly SubjectRecord[], sheet: GradeSheet | undefined, read: ReadResult) {
  const [results, setResults] = useState<Results>({});
  const waiting = sheet ? records.filter((record) => !isGraded(record)) : [];
  const reading = useLoad(`results ${sheet?.key} ${waiting.map(({ key }) => key).join()}`, () =>
    Promise.all(
      waiting.map(({ key }) => {
        const show = (result: GradeSheetStudent | null) => setResults((known) => ({ ...known, [key]: result }));
        return read(key, sheet?.monthKey ?? 0, show, gradeSheetKind(sheet?.gradeSheetType));
      }),
    ),
  );
  function resultOf(record: SubjectRecord): SubjectResult {
    if (isGraded(record)) return record;
    const result = results[record.key];
    // The grade of a course with 0 points stands nowhere else.
    return result ?? (asText(record.result) ? record : result);
  }
  return { reading, resultOf };
}
