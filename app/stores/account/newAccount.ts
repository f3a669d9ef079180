import { logFailure } from '@/foundation/log';
import { cloud, CloudError, type DocumentRef, failedWith, type User } from '@/platform/cloud';
import { codeOf } from '../base/failureText';

// How registrations create an account. The new account writes its profile afterwards.

type ProfileOf = (user: User) => DocumentRef<unknown>;

/**
 * A registration that broke off may have left an account without a profile. With the right password it is continued;
 * otherwise the id is taken.
 */
async function continueRegistration(
  email: string,
  password: string,
  profileOf: ProfileOf,
  taken: unknown,
): Promise<User> {
  const user = await cloud.accounts.signIn(email, password).catch((error) => {
    throw failedWith('bad-credentials', error) ? taken : error;
  });
  const { fields } = await cloud.get(profileOf(user), 'server');
  if (fields) throw taken;
  return user;
}

/** Creates an account and signs this device in, or continues a registration that broke off. `isNew` tells which. */
export async function openAccount(email: string, password: string, profileOf: ProfileOf, mayContinue = true) {
  try {
    return { user: await cloud.accounts.signUp(email, password), isNew: true };
  } catch (error) {
    if (!mayContinue || !failedWith('email-in-use', error)) throw error;
    return { user: await continueRegistration(email, password, profileOf, error), isNew: false };
  }
}

/**
 * Deletes an account whose profile was refused, since it would block the id. After a lost connection the profile may
 * exist, so then the account stays.
 */
export async function discardAccount(error: unknown, isNew: boolean): Promise<never> {
  logFailure('new profile', error);
  const isRefused = !['offline', 'unknown'].includes(codeOf(error));
  if (isNew && isRefused) await cloud.accounts.deleteAccount().catch((failure) => logFailure('new account', failure));
  throw new CloudError('unknown');
}
