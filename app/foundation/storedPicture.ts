import { settings } from '@/settings';

/** The address of a picture that the cloud keeps for the app: it also stands in stored records. */
export const storedPicture = (name: string) => `${settings.storedPictures}${encodeURIComponent(name)}?alt=media`;
