// No page uses this, since the libraries of these companies are not built in.
import { logFailure } from '@/foundation/log';
import type { SocialCredential } from '@/platform/cloud/types';
import { askSocial } from '@/platform/social';

/** Null when the person closes the company's dialog, or when it fails. */
const signInWith = (provider: SocialCredential['provider']) => () =>
  askSocial(provider).catch((error) => {
    logFailure(`sign-in with ${provider}`, error);
    return null;
  });

export const googleLogin = signInWith('google');
export const facebookLogin = signInWith('facebook');
export const appleLogin = signInWith('apple');
