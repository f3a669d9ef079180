/** Browsers make room for the keyboard by themselves. */
export { View as AboveKeyboard } from 'react-native';
export const useKeyboardTop = () => Infinity;
