import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';

/** In a browser, even a little of the page's texts would show between the captions. */
export const TabBarBackground = () => <View style={[StyleSheet.absoluteFill, { backgroundColor: THEME.WHITE }]} />;
