import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { THEME } from '@/foundation/theme';
import { behindWhite } from '@/ui/accent';

/** Fills what it stands in with the colours, each as deep as white texts on it need. */
export function GradientBehind({ colors }: { colors: readonly string[] }) {
  const [first = THEME.TEXT, second = first, ...others] = colors.map((colour) => behindWhite(colour, 4.5));
  return (
    <LinearGradient
      colors={[first, second, ...others]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={StyleSheet.absoluteFill}
    />
  );
}
