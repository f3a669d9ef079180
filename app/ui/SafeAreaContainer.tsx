/** Keeps its content clear of the window's unsafe edges: of all four, or of its `edges`. */
export { SafeAreaView as SafeAreaContainer } from 'react-native-safe-area-context';
