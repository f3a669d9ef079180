import { whenIdle } from './index';

test('where the browser does not tell of idle time, work waits until the page is drawn, but not for long', async () => {
  const start = performance.now();
  const begun = new Promise<number>((resolve) => whenIdle(() => resolve(performance.now())));
  while (performance.now() < start + 300);
  const waited = (await begun) - start;
  expect(waited).toBeGreaterThan(390);
  expect(waited).toBeLessThan(3500);
});
