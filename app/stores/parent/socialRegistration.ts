// No page uses this.
import { pushToObject } from '@/foundation/commonUtils';
import type { ParentProfile } from '@/foundation/records';
import { cloud, type SocialCredential, type SocialProfile, type User } from '@/platform/cloud';
import type { Arrival, Done } from '../account/signIn';
import { once } from '../base/actions';
import type { ParentStore } from './ParentStore';
import { newRecord, profileOf, register } from './parentRegistration';

function newSocialProfile(user: User, { givenName = '', familyName = '', email, picture }: SocialProfile) {
  const first_name = givenName.toUpperCase();
  const last_name = familyName.toUpperCase();
  return {
    ...newRecord(user),
    isSocial: true,
    first_name: first_name || null,
    last_name: last_name || null,
    kh_first_name: null,
    kh_last_name: null,
    full_name: `${last_name} ${first_name}`.trim(),
    phone: '',
    email: email ?? user.email,
    fileUrl: picture ?? null,
  };
}

/** Parents who have registered before keep their profile. Only the server can tell that there is none yet. */
async function enterBySocial(credential: SocialCredential): Promise<Arrival<ParentProfile>> {
  const { user, profile: told } = await cloud.accounts.signInWith(credential);
  const known = pushToObject(await cloud.get(profileOf(user), 'server'));
  if (known) return { user, profile: known };
  const profile = newSocialProfile(user, told);
  await cloud.write({ set: profileOf(user), fields: profile });
  return { user, profile };
}

/**
 * Like `createParentAccount`, but with an account of Google or Facebook. Parents who have registered before keep
 * their profile.
 */
export async function createParentAccountBySocial(
  parent: ParentStore,
  credential: SocialCredential,
  done: Done<ParentProfile>,
) {
  await once(parent, 'loadingCreatingParent', () => register(parent.stores, done, () => enterBySocial(credential)));
}
