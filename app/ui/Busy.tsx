import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { ACCENT } from './accent';

/** Stands where something is still on its way. */
export const Busy = ({ size, color = ACCENT }: { size?: 'small' | 'large'; color?: string }) => (
  <View accessible role="progressbar" aria-label={strings('loading')} style={styles.busy}>
    <ActivityIndicator size={size} color={color} />
  </View>
);

const styles = StyleSheet.create({ busy: { padding: 32, alignItems: 'center' } });
