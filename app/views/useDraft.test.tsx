import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import type { Act, Draft, PickedAttachment, SendResult } from '@/foundation/records';
import { SENT, WAITING } from '@/foundation/outbox';
import { useDraft } from './useDraft';

type Written = Act<unknown, PickedAttachment>;

const photo = (filename: string) => ({ uri: `file:///${filename}`, type: 'image', filename });
const refusedAct = (id: string, { text, files }: Draft): Written => ({
  id,
  text,
  files: files.map((file) => ({ ...file, key: file.filename, storedAs: file.filename })),
  state: 'refused',
  uid: 'dara',
  kind: 'post',
  place: 'maths',
  at: new Date(),
  what: null,
});

/** A page with a draft. The test decides when and how the school answers. */
async function openPage(...earlier: readonly Written[]) {
  let answer: (result: SendResult) => void = () => {};
  const { result } = await renderHook(() => {
    const [refused, setRefused] = useState(earlier);
    const onDone = (acts: readonly Written[]) => setRefused((now) => now.filter((each) => !acts.includes(each)));
    return { ...useDraft({ refused, onDone }), refused, setRefused };
  });
  const now = () => result.current;
  const run = (work: () => unknown) => act(async () => void (await work()));
  return {
    now,
    type: (text: string) => run(() => now().change({ text })),
    add: (name: string) => run(() => now().change({ files: [...now().draft.files, photo(name)] })),
    send: (how: 'sendAtOnce' | 'sendAndWait') =>
      run(() => void now()[how](() => new Promise<SendResult>((resolve) => (answer = resolve)))),
    answer: (outcome: SendResult) => run(() => answer(outcome)),
    refuse: (id: string, draft: Draft) =>
      run(() => {
        now().setRefused((others) => [...others, refusedAct(id, draft)]);
        answer({ sent: false, failedFiles: [] });
      }),
    shown: () => [now().draft.text, ...now().draft.files.map(({ filename }) => filename)].join(' '),
  };
}

test('the next message can be written at once, and one that is refused comes back before it', async () => {
  const page = await openPage();
  await page.type('Are you there?');
  await page.add('a.jpg');
  await page.send('sendAtOnce');
  expect(page.shown()).toBe('');
  await page.type('Hello?');
  await page.refuse('1', { text: 'Are you there?', files: [photo('a.jpg')] });
  expect(page.shown()).toBe('Are you there? Hello? a.jpg');
});

test('a post stays in view until it is gone; what was written since stays', async () => {
  const page = await openPage();
  await page.type('Look!');
  await page.add('a.jpg');
  await page.send('sendAndWait');
  await page.type('Look! More tomorrow.');
  expect([page.now().sending, page.shown()]).toEqual([true, 'Look! More tomorrow. a.jpg']);
  await page.answer(WAITING);
  expect([page.now().sending, page.shown()]).toEqual([false, 'More tomorrow.']);
});

test('a post that is refused stands there once, with what was written since', async () => {
  const page = await openPage();
  await page.type('Look!');
  await page.add('a.jpg');
  await page.send('sendAndWait');
  await page.type('Look! More tomorrow.');
  await page.refuse('1', { text: 'Look!', files: [photo('a.jpg')] });
  expect(page.shown()).toBe('Look! More tomorrow. a.jpg');
});

test('what was refused earlier is there when the page opens, until it is sent anew or deleted', async () => {
  const page = await openPage(refusedAct('1', { text: 'Hello', files: [photo('a.jpg')] }));
  expect(page.shown()).toBe('Hello a.jpg');
  expect(page.now().result).toEqual({ sent: false, failedFiles: ['a.jpg'] });
  await page.type('');
  expect(page.now().refused).toHaveLength(1);
  await page.send('sendAndWait');
  expect(page.now().refused).toHaveLength(0);
  await page.answer(SENT);

  const other = await openPage(refusedAct('1', { text: 'Hello', files: [] }));
  await other.type('');
  expect(other.now().refused).toHaveLength(0);
  expect(other.shown()).toBe('');
});
