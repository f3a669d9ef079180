import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * The other tabs lie hidden below the open one. Without `visibility` the tab key would still reach them in the browser.
 */
export const TabPage = ({ children }: { children: ReactNode }) => (
  <View style={[styles.page, !useIsFocused() && hidden]}>{children}</View>
);

// Not a style of React Native, but browsers know it.
const hidden: object = { visibility: 'hidden' };
const styles = StyleSheet.create({ page: { flex: 1 } });
