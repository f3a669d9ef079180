/*
 * Holds figures measured in a browser against their limits, and names each one that goes over.
 */
import type { Add } from '../scripts/bench/device';
import { countedFigures } from '../scripts/bench/counted';
import { countReads } from '../scripts/bench/reads';
import { expect, test } from './school';

/**
 * A soft check notes the failure and lets the remaining figures be compared too. A value equal to
 * its limit passes.
 */
const hold: Add = (what, value, limit) => expect.soft(value, what).toBeLessThanOrEqual(limit);

test('the app fetches, reads and draws no more than what it shows', async ({ browser, home }) => {
  test.setTimeout(180_000);
  for (const { what, value, limit } of await countedFigures(browser, home)) hold(what, value, limit);
});

test('on the way to a class, nobody reads a document twice', async ({ browser, home }) => {
  test.setTimeout(180_000);
  await countReads(browser, home, hold);
});
