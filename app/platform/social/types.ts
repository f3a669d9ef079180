import type { SocialCredential } from '../cloud/types';

/** Asks the company who the person is. Null when they close its dialog, or when its library is not built in. */
export type AskSocial = (provider: SocialCredential['provider']) => Promise<SocialCredential | null>;

/** Signs out of these companies on this device. */
export type SignOutSocial = () => Promise<void>;
