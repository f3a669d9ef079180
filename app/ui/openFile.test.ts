import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { handedOver } from '@/platform/sharing/memory';
import { openFile } from './openFile';

const fetched = jest.spyOn(globalThis, 'fetch');
jest.spyOn(console, 'warn').mockImplementation();

beforeEach(() => {
  handedOver.length = 0;
  clearAlerts();
  fetched.mockReset();
  fetched.mockImplementation(async () => new Response('Once there was a kite.'));
});

test('a file of the school is fetched once, and opened from its copy', async () => {
  await openFile('https://school.example/story.txt', 'lesson1story.txt');
  await openFile('https://school.example/story.txt', 'lesson1story.txt');
  expect(fetched).toHaveBeenCalledTimes(1);
  expect(handedOver).toEqual([expect.stringMatching(/^file:.*story/), expect.stringMatching(/^file:.*story/)]);
});

test('a file of this device opens as it is', async () => {
  await openFile('file:///device/plan.pdf', 'plan.pdf');
  expect(handedOver).toEqual(['file:///device/plan.pdf']);
  expect(fetched).not.toHaveBeenCalled();
});

test.each([
  ['one that runs code', 'javascript:alert(1)//https://school.example/a.pdf'],
  ['one that hides it', ' \u0001data:text/html,<script>alert(1)</script>'],
  ['none', null],
])('an address is refused with a word: %s', async (_what, address) => {
  await openFile(address, 'a.pdf');
  expect(handedOver).toEqual([]);
  expect(shownAlerts).toHaveLength(1);
});

test('so is a file that cannot be had', async () => {
  fetched.mockRejectedValue(new TypeError('Failed to fetch'));
  await openFile('https://school.example/other.txt', 'other.txt');
  expect(handedOver).toEqual([]);
  expect(shownAlerts).toHaveLength(1);
});
