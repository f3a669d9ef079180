import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';
import { Vibration } from 'react-native';
import type { Haptics } from './types';

export type * from './types';

export const haptics: Haptics = {
  pulse: () => void impactAsync(ImpactFeedbackStyle.Heavy).catch(() => Vibration.vibrate(60)),
  vibrate: (milliseconds) => Vibration.vibrate(milliseconds),
};
