import { Platform, RefreshControl, StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from './accent';
import { IconButton } from './Button';

export interface Refreshable {
  readonly refreshing?: boolean;
  readonly onRefresh?: () => unknown;
}

/** On phones, people pull the content down. */
export const pullToRefresh = ({ refreshing = false, onRefresh }: Refreshable) =>
  onRefresh && Platform.OS !== 'web' ? (
    <RefreshControl refreshing={refreshing} onRefresh={() => void onRefresh()} tintColor={ACCENT} colors={[ACCENT]} />
  ) : undefined;

/** Browsers have no such gesture, so they get a button above the content. */
export const RefreshButton = ({ refreshing, onRefresh }: Refreshable) =>
  onRefresh && Platform.OS === 'web' ? (
    <View style={styles.line}>
      <IconButton
        icon="refresh-cw"
        label={strings('refresh')}
        size={16}
        color={THEME.SUB_TEXT}
        busy={refreshing}
        onPress={onRefresh}
      />
    </View>
  ) : null;

const styles = StyleSheet.create({
  line: { alignItems: 'flex-end', marginTop: -13, marginBottom: -15, marginRight: -12 },
});
