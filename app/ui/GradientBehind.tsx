import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { deepen } from './accent';

/** Fills its parent with these colours, from left to right. They are darkened until white texts can be read on them. */
export const GradientBehind = ({ colors }: { colors: readonly string[] }) => (
  <LinearGradient
    colors={deepen(colors, 4.5)}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={StyleSheet.absoluteFill}
  />
);
