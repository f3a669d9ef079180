import LottieView from 'lottie-react-native';
import { StyleSheet } from 'react-native';
import type { LoadPlayer, PlayerProps } from './types';

export type * from './types';

const Player = ({ data, fit, shown, ...rest }: PlayerProps) => (
  <LottieView
    // The system's player takes up another way to show only from the start.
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
