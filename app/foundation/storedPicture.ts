import { settings } from '@/settings';

/** The address of a picture that the cloud keeps for the app. Stored records contain such addresses too. */
export const storedPicture = (name: string) => `${settings.storedPictures}${encodeURIComponent(name)}?alt=media`;
