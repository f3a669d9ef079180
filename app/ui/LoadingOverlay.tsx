import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { Busy } from './Busy';

/** Lies over its parent while an action runs. Anything but a disabled button has to be `Covered` by it. */
export const LoadingOverlay = ({ size = 'large' }: { size?: 'small' | 'large' }) => (
  <View style={styles.overlay}>
    <Busy size={size} color={THEME.WHITE} />
  </View>
);

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    zIndex: 999999,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.3)',
  },
});
