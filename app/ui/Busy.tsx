import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { strings } from '@/foundation/translator';
import { ACCENT } from './accent';

/** Shows that something is loading. */
export const Busy = ({ size, color = ACCENT }: { size?: 'small' | 'large'; color?: string }) => (
  <View accessible role="progressbar" aria-label={strings('loading')} style={styles.busy}>
    <ActivityIndicator size={size} color={color} />
  </View>
);

const styles = StyleSheet.create({ busy: { padding: 32, alignItems: 'center' } });
