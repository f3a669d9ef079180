import { countedFigures } from '../scripts/bench/counted';
import { expect, test } from './school';

test('the app fetches, reads and draws no more than what it shows', async ({ browser, home }) => {
  test.setTimeout(120_000);
  for (const { what, value, limit } of await countedFigures(browser, home)) {
    expect.soft(value, what).toBeLessThanOrEqual(limit);
  }
});
