import { Alert } from 'react-native';
import { cancelButton } from './queue';
import type { AlertQueue, ShowAlert } from './types';

export type * from './types';

export const alert: ShowAlert = (title, text, buttons, { cancelable = false } = {}) =>
  Alert.alert(title, text, buttons && [...buttons], {
    cancelable,
    onDismiss: buttons && cancelButton({ buttons })?.onPress,
  });

/** Phones show alerts themselves, so nothing waits here. */
export const alertQueue: AlertQueue = {
  current: () => undefined,
  close: () => {},
  clear: () => {},
  subscribe: () => () => {},
};
