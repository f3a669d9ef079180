/*
 * Checks parentPhone against a table of typed texts and expected results, where null marks a
 * refused number.
 */
import { parentPhone } from './parentPhone';

test.each([
  ['12345678', '012345678'],
  ['012345678', '012345678'],
  [' 0012345678 ', '012345678'],
  ['0123456789', '0123456789'],
  ['1234567', null],
  ['1234567890', null],
  ['012 345 678', null],
  ['+85512345678', null],
  ['', null],
])('%j is stored as %j', (typed, phone) => expect(parentPhone(typed)).toBe(phone));
