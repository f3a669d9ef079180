import { BlurView } from 'expo-blur';
import { StyleSheet } from 'react-native';

/** The page shines through the tab bar, unless the system is set to reduce transparency. */
export const TabBarBackground = () => (
  <BlurView tint="systemThickMaterialLight" intensity={60} style={StyleSheet.absoluteFill} />
);
