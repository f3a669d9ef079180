import { Platform } from 'react-native';

/** Lets the system move things by itself, also while the app is busy. A browser cannot. */
export const driver = { useNativeDriver: Platform.OS !== 'web' };
