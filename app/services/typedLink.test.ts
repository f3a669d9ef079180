import { openable } from '@/platform/links/openable';
import { addressIn } from './typedLink';

test.each([
  ['meet.example/room', 'https://meet.example/room'],
  [' meet.example:8443/room\n', 'https://meet.example:8443/room'],
  ['http://meet.example/room', 'http://meet.example/room'],
  ['zoommtg://meet.example/join?confno=1', 'zoommtg://meet.example/join?confno=1'],
  ['[Join](https://meet.example/j/1?pwd=a.b)', 'https://meet.example/j/1?pwd=a.b'],
  ['[https://meet.example/j/1](https://meet.example/j/1)', 'https://meet.example/j/1'],
  ['Topic: Stars\nJoin: https://meet.example/j/1.\nPasscode: 123', 'https://meet.example/j/1'],
  ['<a href="https://meet.example/j/1">Join</a>', 'https://meet.example/j/1'],
  ['ចូលរួម៖ https://meet.example/j/1។', 'https://meet.example/j/1'],
  ['https://meet.example/Stars_(film)', 'https://meet.example/Stars_(film)'],
  ['in room 12', null],
  ['Topic: Stars\nin room 12', null],
  ['javascript:alert(1)', 'https://javascript:alert(1)'],
])('%j leads to %s', (text, address) => expect(openable(addressIn(text))).toBe(address));
