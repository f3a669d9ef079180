import { Platform } from 'react-native';

/**
 * Options for animations. Phones run these natively, so that they go on while the app is busy; browsers can't. As
 * interactions, endless ones such as those of placeholders would stop lists from drawing more rows.
 */
export const driver = { useNativeDriver: Platform.OS !== 'web', isInteraction: false };
