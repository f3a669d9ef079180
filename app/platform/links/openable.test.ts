import { openLink } from './index';
import { openable } from './openable';

const mockOpened = jest.fn(async (_address: string) => {});
jest.mock('react-native', () => ({ Linking: { openURL: (address: string) => mockOpened(address) } }));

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

test.each([
  ['tel:023 000 012', 'tel:023000012'],
  ['mailto:office@school.example?subject=School trip', 'mailto:office@school.example?subject=School%20trip'],
  ['https://school.example/a%20b?x=ខ#1', 'https://school.example/a%20b?x=%E1%9E%81#1'],
])('an iPhone gets %j without blanks and foreign letters, or it would look for a file', async (link, address) => {
  expect(await openLink(link)).toBe(true);
  expect(mockOpened).toHaveBeenLastCalledWith(address);
});
