import { Linking } from 'react-native';
import { openable } from './openable';
import type { OpenAppSettings, OpenLink } from './types';

const answers = (opening: Promise<unknown>) =>
  opening.then(
    () => true,
    () => false,
  );

export const openLink: OpenLink = async (link) => {
  const address = openable(link);
  return address !== null && answers(Linking.openURL(address));
};

export const openAppSettings: OpenAppSettings = () => answers(Linking.openSettings());
