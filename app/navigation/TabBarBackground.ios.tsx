import { BlurView } from 'expo-blur';
import { StyleSheet } from 'react-native';

/** Lets the page shine through. Where the system reduces transparency it does so itself. */
export const TabBarBackground = () => (
  <BlurView tint="systemThickMaterialLight" intensity={60} style={StyleSheet.absoluteFill} />
);
