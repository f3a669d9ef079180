import { Platform } from 'react-native';

/**
 * Lets the system move things by itself, also while the app is busy. A browser cannot. There, lists would draw no further
 * rows until a movement ends that counts as an interaction, such as that of a placeholder.
 */
export const driver = { useNativeDriver: Platform.OS !== 'web', isInteraction: false };
