import codes from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Feather.json';
import type { ColorValue, TextStyle } from 'react-native';
import { Text } from 'react-native';

export type FeatherName = keyof typeof codes;

interface Props {
  name: FeatherName;
  size: number;
  color: ColorValue;
}

/** The icons of the first page. The package's own component would add a lot of code to the first script. */
export const Feather = ({ name, size, color }: Props) => (
  <Text selectable={false} allowFontScaling={false} style={[{ fontSize: size, color }, face]}>
    {name in codes ? String.fromCodePoint(codes[name]) : '?'}
  </Text>
);
Feather.font = { feather: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Feather.ttf') };
Feather.getRawGlyphMap = () => codes;

const face: TextStyle = { fontFamily: 'feather', fontWeight: 'normal', fontStyle: 'normal' };
