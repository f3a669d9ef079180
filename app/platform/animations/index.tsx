import LottieView from 'lottie-react-native';
import { StyleSheet } from 'react-native';
import type { LoadPlayer, PlayerProps } from './types';

export type * from './types';

const Player = ({ data, fit, shown, ...rest }: PlayerProps) => (
  <LottieView
    // The native player reads `autoPlay` and `progress` only when it is made.
    key={shown}
    source={data}
    resizeMode={fit}
    autoPlay={shown === 'motion'}
    progress={shown === 'last' ? 1 : 0}
    style={StyleSheet.absoluteFill}
    {...rest}
  />
);

export const loadPlayer: LoadPlayer = async () => Player;
