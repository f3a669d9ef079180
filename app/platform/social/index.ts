import { settings } from '@/settings';
import type { AskSocial, SignOutSocial } from './types';

/** No vendor's library is built in. The sample school has somebody to try it with. */
export const askSocial: AskSocial = async (provider) =>
  settings.firebase ? null : { provider, token: `sample-person-of-${provider}` };

export const signOutSocial: SignOutSocial = async () => {};
