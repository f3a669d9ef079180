import type { SocialProfile } from './types';

const text = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** Each company has its own names for these fields. */
export function readSocialProfile(told: unknown): SocialProfile {
  const { given_name, first_name, family_name, last_name, email, picture } = (told ?? {}) as Record<string, unknown>;
  const { data } = (picture ?? {}) as { readonly data?: { readonly url?: unknown } };
  const profile = {
    givenName: text(given_name ?? first_name),
    familyName: text(family_name ?? last_name),
    email: text(email),
    picture: text(data?.url ?? picture),
  };
  return Object.fromEntries(Object.entries(profile).filter(([, value]) => value));
}
