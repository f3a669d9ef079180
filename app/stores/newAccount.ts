import { logFailure } from '@/foundation/log';
import { cloud, CloudError, type DocumentRef, failedWith, type User } from '@/platform/cloud';

// How a registration opens an account. Its profile is written afterwards, by the new account itself.

type ProfileOf = (user: User) => DocumentRef<unknown>;

const codeOf = (error: unknown) => (error instanceof CloudError ? error.code : 'unknown');

/**
 * A registration that broke off may have left an account without a profile. Who knows its password goes on with it; to
 * anybody else the id is taken.
 */
async function takeUp(email: string, password: string, profileOf: ProfileOf, taken: unknown): Promise<User> {
  const user = await cloud.accounts.signIn(email, password).catch((error) => {
    throw failedWith('bad-credentials', error) ? taken : error;
  });
  const { fields } = await cloud.get(profileOf(user), 'server');
  if (fields) throw taken;
  return user;
}

/** Signs this device in, and says whether the account is a new one. */
export async function openAccount(email: string, password: string, profileOf: ProfileOf, mayTakeUp = true) {
  try {
    return { user: await cloud.accounts.signUp(email, password), isNew: true };
  } catch (error) {
    if (!mayTakeUp || !failedWith('email-in-use', error)) throw error;
    return { user: await takeUp(email, password, profileOf, error), isNew: false };
  }
}

/** Without its profile a new account would only keep the id. Whether one was written may not be known, though. */
export async function giveUp(error: unknown, isNew: boolean): Promise<never> {
  logFailure('new profile', error);
  const isRefused = !['offline', 'unknown'].includes(codeOf(error));
  if (isNew && isRefused) await cloud.accounts.deleteAccount().catch((failure) => logFailure('new account', failure));
  throw new CloudError('unknown');
}
