import { useState } from 'react';
import type { DateKey, GradeSheetStudent } from '@/foundation/records';
import { useLoad } from '@/ui/useLoad';
import type { SubjectRecord, SubjectResult } from './SubjectTable';

type Results = Readonly<Record<string, GradeSheetStudent | null | undefined>>;

export type ReadResult = (
  classKey: string,
  monthKey: DateKey,
  done: (result: GradeSheetStudent | null) => void,
) => Promise<unknown>;

/** Courses of a transcript have their grade already. For a class it has to be read from the month's sheet. */
const isGraded = ({ point }: SubjectRecord) => !!point;

/** The results of all subjects in a month. Each is added as soon as it is read. */
export function useSubjectResults(records: readonly SubjectRecord[], monthKey: DateKey | undefined, read: ReadResult) {
  const [results, setResults] = useState<Results>({});
  const waiting = monthKey === undefined ? [] : records.filter((record) => !isGraded(record));
  const reading = useLoad(`results ${monthKey} ${waiting.map(({ key }) => key).join()}`, () =>
    Promise.all(
      waiting.map(({ key }) =>
        read(key, monthKey ?? 0, (result) => setResults((known) => ({ ...known, [key]: result }))),
      ),
    ),
  );
  function resultOf(record: SubjectRecord): SubjectResult {
    if (isGraded(record)) return record;
    const result = results[record.key];
    return result === undefined && reading.problem ? null : result;
  }
  return { reading, resultOf };
}
