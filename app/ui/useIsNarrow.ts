import { useWindowDimensions } from 'react-native';

/** Whether the window is that of the smallest phones, or of an enlarged page in a browser. */
export const useIsNarrow = () => useWindowDimensions().width < 330;
