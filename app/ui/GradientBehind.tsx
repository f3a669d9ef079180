import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { deepen } from './accent';

/** Fills what it stands in with the colours, from left to right, each as deep as white texts on it need. */
export const GradientBehind = ({ colors }: { colors: readonly string[] }) => (
  <LinearGradient
    colors={deepen(colors, 4.5)}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={StyleSheet.absoluteFill}
  />
);
