import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ScrollView, StatusBar, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { THEME } from '@/foundation/theme';
import { useBottomRoom } from '@/ui/Page';

/** The frame of the pages that greet a newcomer. What is flexible in it fills the window. */
export function BrightPage({ children }: { children: ReactNode }) {
  const { top } = useSafeAreaInsets();
  const bottom = useBottomRoom();
  return (
    <LinearGradient colors={['#FFFFFF', '#F2F2F2']} style={styles.page}>
      <StatusBar barStyle="dark-content" />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom + 32 }]}>
        {children}
      </ScrollView>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    paddingHorizontal: THEME.BODY_HORIZONTAL_24,
  },
});
