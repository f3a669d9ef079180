import type { SocialCredential } from '../cloud/types';

/** Asks a vendor who the person is. Nothing when they close its dialog, or when the vendor is not built in. */
export type AskSocial = (provider: SocialCredential['provider']) => Promise<SocialCredential | null>;

/** Ends what the vendors remember of the person on this device. */
export type SignOutSocial = () => Promise<void>;
