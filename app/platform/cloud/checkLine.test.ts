import { lineCheck } from './checkLine';
import { CloudError } from './types';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const after = <Answer>(seconds: number, answer: () => Answer) =>
  new Promise<void>((resolve) => setTimeout(resolve, 1000 * seconds)).then(answer);
const refuse = () => {
  throw new CloudError('denied');
};

test.each([
  ['answers', 7, () => null, 0],
  ['refuses an answer', 7, refuse, 0],
  ['answers late, on a very slow line', 12, () => null, 1],
  ['is silent', 3600, () => null, 4],
])('when the school %s, four checks open so many connections', async (_case, seconds, answer, expected) => {
  const openAnew = jest.fn();
  const check = lineCheck(() => after(seconds, answer), openAnew);
  for (let count = 0; count < 4; count++) {
    const checks = [check(), check()];
    await jest.advanceTimersByTimeAsync(60_000);
    await Promise.all(checks);
  }
  expect(openAnew).toHaveBeenCalledTimes(expected);
});
