/** How the native half tells the app's JavaScript why a call has failed. */
interface Failure {
  readonly code: string;
  readonly message: string;
  readonly userInfo: {
    readonly code: string;
    readonly message: string;
    readonly nativeErrorMessage?: string;
  };
}

export const failure = (code: string, message: string): Failure => ({ code, message, userInfo: { code, message } });

/** For Android's library, every failure that it does not expect is `unknown`, and the message tells what it was. */
export const unknownFailure = (message: string): Failure => ({
  ...failure('unknown', message),
  userInfo: { code: 'unknown', message, nativeErrorMessage: message },
});

/** Browsers and phones have the same codes, but in browsers some begin with the name of a part of Firebase. */
export function toFailure(error: unknown): Failure {
  const { code, message } = Object(error);
  return failure(String(code ?? 'unknown').replace(/^.*\//, ''), String(message));
}

/** Does something for the app's JavaScript, and tells it of a failure in the form that it expects. */
export async function answer<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    throw Object(error).userInfo ? error : toFailure(error);
  }
}
