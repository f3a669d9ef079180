import { filled } from '@/foundation/commonUtils';
import { fullName } from '@/foundation/formatUtils';
import { asText } from '@/foundation/html/markup';
import type { Account, Maybe } from '@/foundation/records';
import type { User } from '@/platform/cloud';

/** The texts by which the school knows a person without a name. */
const ids = ['trx_id', 'serial_id', 'code', 'phone', 'email', 'key'] as const satisfies readonly (keyof Account)[];

/**
 * The profile of the person who is signed in, with what pages rely on. Some offices leave out the name, without which
 * pages take the person for a guest, or write null for a list.
 */
export function ownProfile<Profile extends Account>(profile: Profile, user: Maybe<User>): Profile {
  const { children } = profile;
  const key = profile.key || user?.uid;
  const full_name = fullName(profile) || user?.displayName || ids.map((id) => asText(profile[id])).find(Boolean);
  return { ...profile, key, full_name, ...('children' in profile && { children: filled(children) }) };
}
