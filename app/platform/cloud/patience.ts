import { CloudError } from './types';

/** Gives up waiting after a while: without a connection an answer may never come. */
export function withPatience<Result, Late>(
  answer: Promise<Result>,
  whenLate: () => Late,
  milliseconds = 8000,
): Promise<Result | Late> {
  let timer: ReturnType<typeof setTimeout>;
  const late = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, milliseconds);
  }).then(whenLate);
  return Promise.race([answer, late]).finally(() => clearTimeout(timer));
}

export const offline = (): never => {
  throw new CloudError('offline');
};
