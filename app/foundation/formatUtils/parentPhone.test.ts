import { parentPhone } from './phone';

test.each([
  ['12345678', '012345678'],
  ['012345678', '012345678'],
  [' 0012345678 ', '012345678'],
  ['0123456789', '0123456789'],
  ['012 345-678', '012345678'],
  ['១២ ៣៤៥ ៦៧៨', '012345678'],
  ['+855 12 345 678', '012345678'],
  ['(+855) 012 345 678', '012345678'],
  ['85512345678', '012345678'],
  ['00855 12345678', '012345678'],
  // Phones put such marks around a number that is copied from the contacts.
  ['\u202a+855 12 345 678\u202c', '012345678'],
  [12345678, '012345678'],
  // These are local numbers, and the last one has the country before it.
  ['85512345', '085512345'],
  ['855123456', '0855123456'],
  ['85585512345', '085512345'],
  ['+85512345', null],
  ['+66812345678', null],
  ['1234567', null],
  ['1234567890', null],
  ['012 345 678 / 098 765 432', null],
  ['K12345678', null],
  ['', null],
  [null, null],
])('%j is the number %j', (written, phone) => expect(parentPhone(written)).toBe(phone));
