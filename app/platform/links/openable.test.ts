import { openable } from './openable';

test.each([
  ['https://school.example/a b?x=1#ខ្មែរ', 'https://school.example/a b?x=1#ខ្មែរ'],
  ['HTTPS://SCHOOL.EXAMPLE', 'HTTPS://SCHOOL.EXAMPLE'],
  ['\u200b https://school.example/\n', 'https://school.example/'],
  ['https://school.example/\r\nnews', 'https://school.example/news'],
  ['tel:012777888', 'tel:012777888'],
  ['mailto:office@school.example', 'mailto:office@school.example'],
  ['zoommtg://zoom.example/join?confno=1', 'zoommtg://zoom.example/join?confno=1'],
])('%j opens', (link, address) => expect(openable(link)).toBe(address));

test.each([
  '',
  '  ',
  null,
  undefined,
  'school.example',
  '//school.example',
  '/pay?x=https://school.example',
  'https:',
  'https://in room 12',
  'javascript:alert(1)',
  ' JaVaScRiPt:alert(1)',
  'java\nscript:alert(1)',
  'java\tscript\r:alert(1)',
  'java script:alert(1)',
  '\u0000\u0001javascript:alert(1)',
  '\u200b\ufeffjavascript:alert(1)',
  'java\u200bscript:alert(1)',
  'javascript\u0000:alert(1)',
  'data:text/html,<script>alert(1)</script>',
  'vbscript:msgbox(1)',
  'blob:https://school.example/1',
  'file:///data/school/cache',
])('%j stays closed', (link) => expect(openable(link)).toBeNull());
