import { settings } from '@/settings';
import type { AskSocial, SignOutSocial } from './types';

/** No sign-in library of these companies is built in. The sample school has a person to try it with. */
export const askSocial: AskSocial = async (provider) =>
  settings.firebase ? null : { provider, token: `sample-person-of-${provider}` };

export const signOutSocial: SignOutSocial = async () => {};
