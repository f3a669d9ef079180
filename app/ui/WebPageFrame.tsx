import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { AboveKeyboard, useKeyboardTop } from './AboveKeyboard';
import { SafeAreaContainer } from './SafeAreaContainer';

/** On an iPhone, a web page makes room for the keyboard by itself. */
const Frame = Platform.OS === 'ios' ? View : AboveKeyboard;

/** The frame of a page with a web page in it, which does not scroll under the bars of a phone as a `Page` does. */
export const WebPageFrame = ({ children }: { children: ReactNode }) => (
  <Frame style={styles.page}>
    <SafeAreaContainer
      // The keyboard covers the bar at the bottom too.
      edges={['top', 'left', 'right', ...(useKeyboardTop() === Infinity ? ['bottom' as const] : [])]}
      style={styles.content}
    >
      {children}
    </SafeAreaContainer>
  </Frame>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: THEME.WHITE },
  content: { flex: 1 },
});
