import { cloud } from '@/platform/cloud/memory';
import { comesFirst, untilLineIsFree, whenLineIsFree } from './turns';

const settle = (ms = 50) => new Promise((resolve) => setTimeout(resolve, ms));

/** Something that a person waits for. Gives what ends it. */
function wait() {
  let end = { come: () => {}, fail: () => {} };
  const work = new Promise<void>((come, reject) => {
    end = { come, fail: () => reject(new Error()) };
  });
  comesFirst(work).catch(() => {});
  return end;
}

test('others act in their order once nobody waits any more, and stop when somebody waits again', async () => {
  const [page, list] = [wait(), wait()];
  const acted: string[] = [];
  const waits: ReturnType<typeof wait>[] = [];
  whenLineIsFree(() => acted.push('font'));
  whenLineIsFree(() => acted.push('picture of a closed page'))();
  whenLineIsFree(() => waits.push(wait()));
  whenLineIsFree(() => acted.push('code'));

  page.fail();
  await settle();
  expect(acted).toEqual([]);
  list.come();
  await settle();
  expect(acted).toEqual(['font']);
  waits[0]?.come();
  await settle();
  expect(acted).toEqual(['font', 'code']);
});

test('what a page reads when its code has come still goes first', async () => {
  const code = wait();
  const picture = jest.fn();
  whenLineIsFree(picture);
  code.come();
  await settle(5);
  const list = wait();
  await settle();
  expect(picture).not.toHaveBeenCalled();
  list.come();
  await settle();
  expect(picture).toHaveBeenCalled();
});

test('without a connection nobody has to wait for an answer that does not come', async () => {
  const { come } = wait();
  const free = untilLineIsFree();
  await cloud.setLine(false);
  await free;
  await cloud.setLine(true);
  come();
}, 10_000);
