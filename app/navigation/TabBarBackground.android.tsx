import { StyleSheet, View } from 'react-native';

export const TabBarBackground = () => <View style={[StyleSheet.absoluteFill, styles.veil]} />;

const styles = StyleSheet.create({ veil: { backgroundColor: 'rgba(255,255,255,0.95)' } });
