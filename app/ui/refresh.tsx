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

/**
 * Browsers have no such gesture, so they get a button in the space above the content. It takes no height, also in a
 * column with this `gap`: otherwise the content would begin lower on pages that have it.
 */
export const RefreshButton = ({ refreshing, onRefresh, gap }: Refreshable & { gap: number }) =>
  onRefresh && Platform.OS === 'web' ? (
    <View style={[styles.line, { marginBottom: -gap }]}>
      <IconButton
        icon="refresh-cw"
        label={strings('refresh')}
        size={16}
        color={THEME.SUB_TEXT}
        busy={refreshing}
        onPress={onRefresh}
        style={styles.button}
      />
    </View>
  ) : null;

const styles = StyleSheet.create({
  line: { height: 0, zIndex: 1 },
  // The icon is in the middle of the 24 points above the content, and ends in line with it.
  button: { position: 'absolute', top: -34, right: -14 },
});
