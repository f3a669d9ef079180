/*
 * Checks the search over several texts of a row: words match in any order and case, and blank
 * input keeps all rows.
 */
import { findRows } from './search';

const people = [
  { name: 'Sovann Rithy', id: '1001' },
  { name: 'Keo Sreymom', id: '1002' },
  { name: 'កែវ ស្រីមុំ', id: null },
];

test.each([
  ['', 3],
  ['  ', 3],
  ['SREY keo', 1],
  ['rithy 1001', 1],
  ['rithy 1002', 0],
  ['100', 2],
  ['ស្រី', 1],
])('“%s” finds %d', (text, count) => {
  expect(findRows(people, text, ({ name, id }) => [name, id])).toHaveLength(count);
});
