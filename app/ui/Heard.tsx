import { StyleSheet } from 'react-native';
import { Text, type TextProps } from './Text';

/** A text for screen readers alone. With the role "status", each change is read out. */
export const Heard = (props: Omit<TextProps, 'style'>) => <Text {...props} style={styles.heard} />;

const styles = StyleSheet.create({
  heard: {
    ...StyleSheet.absoluteFill,
    color: 'transparent',
    overflow: 'hidden',
    pointerEvents: 'none',
    userSelect: 'none',
  },
});
