import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The tabs that are not open lie under the one that is, where a browser's keys would still find them. */
export const TabPage = ({ children }: { children: ReactNode }) => (
  <View style={[styles.page, !useIsFocused() && hidden]}>{children}</View>
);

// Only browsers know it.
const hidden: object = { visibility: 'hidden' };
const styles = StyleSheet.create({ page: { flex: 1 } });
