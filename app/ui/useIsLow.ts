import { useWindowDimensions } from 'react-native';

/** That of an enlarged page in a browser, or of a phone on its side. */
const LOW = 440;

/** Whether the window is so low that nothing should stand still above or below what scrolls. */
export const useIsLow = () => useWindowDimensions().height < LOW;
