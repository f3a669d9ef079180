/*
 * Runs `useDraft` in a rendered hook, with a device that keeps the draft in a variable and a
 * school whose answer is held back until the test gives it. `openPageOn` ties these together: a
 * test types, adds and sends through it, and `shown` gives the text and the file names as one
 * string. The refused acts are state beside the hook, so what `onDone` takes away is gone at the
 * next drawing. Handing one device to several pages in turn plays a page that is closed and opened
 * again.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import type { Act, Draft, PickedAttachment, SendResult } from '@/foundation/records';
import { SENT, WAITING } from '@/foundation/outbox';
import { type DraftProps, useDraft } from './useDraft';

type Written = Act<unknown, PickedAttachment>;

const photo = (filename: string) => ({ uri: `file:///${filename}`, type: 'image', filename });
/**
 * Files get their name as key and as stored name, so a test can tell them apart by name alone.
 */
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

type Kept = Parameters<DraftProps['device']['keep']>[0];

/** What a device keeps of a draft. */
function createDevice() {
  let kept: Kept | null = null;
  let hear: Parameters<DraftProps['device']['follow']>[0] = () => {};
  return {
    id: 'draft',
    follow(tell: typeof hear) {
      hear = tell;
      // Tells a moment later, as storage that must be read first would. Until then the hook
      // neither keeps the draft nor takes back refused acts. `false` means that the draft is of
      // this tab, so it is put in front of what is written and doesn't replace it.
      void Promise.resolve().then(() => tell(kept, false));
      return () => {};
    },
    keep: (draft: Kept) => void (kept = draft),
    kept: () => kept?.text,
    keepInOtherTab(draft: Kept) {
      kept = draft;
      hear(kept, true);
    },
  };
}

const openPage = (...earlier: readonly Written[]) => openPageOn(createDevice(), ...earlier);

/** A page with a draft. The test decides when and how the school answers. */
async function openPageOn(device: DraftProps['device'], ...earlier: readonly Written[]) {
  let answer: (result: SendResult) => void = () => {};
  const { result, unmount } = await renderHook(() => {
    const [refused, setRefused] = useState(earlier);
    // Compares by identity, which works because the hook hands back the same objects that it got
    // in `refused`.
    const onDone = (acts: readonly Written[]) => setRefused((now) => now.filter((each) => !acts.includes(each)));
    return { ...useDraft({ refused, onDone, device }), refused, setRefused };
  });
  const now = () => result.current;
  const run = (work: () => unknown) => act(async () => void (await work()));
  return {
    now,
    close: () => act(async () => void (await unmount())),
    type: (text: string) => run(() => now().change({ text })),
    add: (name: string) => run(() => now().change({ files: [...now().draft.files, photo(name)] })),
    // The promise of `sendAndWait` is dropped on purpose. It stays open until `answer` is called,
    // so an `act` that waited for it would never end. `answer` belongs to the latest sending.
    send: (how: 'sendAtOnce' | 'sendAndWait') =>
      run(() => void now()[how](() => new Promise<SendResult>((resolve) => (answer = resolve)))),
    answer: (outcome: SendResult) => run(() => answer(outcome)),
    refuse: (id: string, draft: Draft) =>
      run(() => {
        // While something is being sent, the hook leaves refused acts alone. It takes this one
        // back once the answer has ended the sending and the sent part is cut off.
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
  // `restOf` cuts "Look!" off the front and trims the space. The photo goes because it is still
  // the same object as in the sent draft, although `change` has passed it through `withKey` again
  // meanwhile.
  expect([page.now().sending, page.shown()]).toEqual([false, 'More tomorrow.']);
});

test('a post that is refused stands there once, with what was written since', async () => {
  const page = await openPage();
  await page.type('Look!');
  await page.add('a.jpg');
  await page.send('sendAndWait');
  await page.type('Look! More tomorrow.');
  await page.refuse('1', { text: 'Look!', files: [photo('a.jpg')] });
  // The sent "Look!" is first cut off, which leaves "More tomorrow.", and then the refused act is
  // put in front. Without the cut, "Look!" would stand there twice.
  expect(page.shown()).toBe('Look! More tomorrow. a.jpg');
});

test('what was refused earlier is there when the page opens, until it is sent anew or deleted', async () => {
  const page = await openPage(refusedAct('1', { text: 'Hello', files: [photo('a.jpg')] }));
  expect(page.shown()).toBe('Hello a.jpg');
  expect(page.now().result).toEqual({ sent: false, failedFiles: ['a.jpg'] });
  await page.type('');
  // The photo is still in the draft, so the draft is not empty and the refused act is not let go.
  expect(page.now().refused).toHaveLength(1);
  await page.send('sendAndWait');
  // The act is let go as soon as the new sending has begun, before the school answers.
  expect(page.now().refused).toHaveLength(0);
  await page.answer(SENT);

  const other = await openPage(refusedAct('1', { text: 'Hello', files: [] }));
  await other.type('');
  expect(other.now().refused).toHaveLength(0);
  expect(other.shown()).toBe('');
});

test('what was not sent is there again when the page opens the next time, and only once', async () => {
  const device = createDevice();
  const refused = refusedAct('1', { text: 'Hello', files: [photo('a.jpg')] });
  const first = await openPageOn(device, refused);
  await first.type('Hello again');
  await first.add('b.jpg');
  await first.close();

  const second = await openPageOn(device, refused);
  // The act is still refused, but the device has kept its id with the draft. The second page
  // therefore knows that "Hello" is in it already and doesn't add it again.
  expect(second.shown()).toBe('Hello again a.jpg b.jpg');
  await second.send('sendAndWait');
  await second.type('Hello again. And more');
  await second.close();

  const third = await openPageOn(device);
  // While "Hello again" was on its way, the device was given the rest alone: "Hello again. And
  // more" without its first eleven characters.
  expect(third.shown()).toBe('. And more');
  await third.send('sendAtOnce');
  await third.close();
  expect((await openPageOn(device)).shown()).toBe('');
});

test('a letter that is typed and deleted leaves the long message of another tab', async () => {
  const device = createDevice();
  const page = await openPageOn(device);
  // A draft of another tab replaces the one here. The next letter then keeps the long message with
  // it, and not a short text in its place.
  await act(async () => device.keepInOtherTab({ text: 'A long message', files: [] }));
  expect(page.shown()).toBe('A long message');
  await page.type('A long message!');
  await page.type('A long message');
  expect(device.kept()).toBe('A long message');
});
