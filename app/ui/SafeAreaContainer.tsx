/** Keeps its content away from notches and rounded corners, at all four edges or only at `edges`. */
export { SafeAreaView as SafeAreaContainer } from 'react-native-safe-area-context';
