import { Linking } from 'react-native';
import { openable } from './openable';
import type { OpenAppSettings, OpenLink } from './types';

const answers = (opening: Promise<unknown>) =>
  opening.then(
    () => true,
    () => false,
  );

/** iPhones before iOS 17 take an address with blanks or Khmer letters for the name of a file. */
const encoded = (address: string) =>
  (/^tel:/i.test(address) ? address.replace(/\s/g, '') : address).replace(/[^!-~]+/g, encodeURIComponent);

export const openLink: OpenLink = async (link) => {
  const address = openable(link);
  return address !== null && answers(Linking.openURL(encoded(address)));
};

export const openAppSettings: OpenAppSettings = () => answers(Linking.openSettings());
