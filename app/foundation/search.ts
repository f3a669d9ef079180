import type { Maybe } from './records/common';

const fold = (text: string) => text.normalize('NFKC').toLowerCase();

/** The rows that contain each word of the search. An empty search finds all. */
export function findRows<Row>(
  rows: readonly Row[],
  search: string,
  textsOf: (row: Row) => readonly Maybe<string>[],
): readonly Row[] {
  const words = fold(search).split(/\s+/).filter(Boolean);
  if (!words.length) return rows;
  return rows.filter((row) => {
    const text = fold(textsOf(row).filter(Boolean).join('\n'));
    return words.every((word) => text.includes(word));
  });
}
