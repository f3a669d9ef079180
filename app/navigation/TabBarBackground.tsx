import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';

/** In the browser the tab bar is not transparent: texts of the page would show between its labels. */
export const TabBarBackground = () => <View style={[StyleSheet.absoluteFill, { backgroundColor: THEME.WHITE }]} />;
