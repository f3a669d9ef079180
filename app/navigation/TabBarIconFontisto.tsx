import type { ColorValue } from 'react-native';
import { THEME } from '@/foundation/theme';
import { Icon, type IconName } from '@/ui/Icon';

export type FontistoName = Extract<IconName, readonly ['Fontisto', unknown]>[1];

/** An icon in the tab bar of a class. */
export const TabBarIconFontisto = ({ name, color = THEME.WHITE }: { name: FontistoName; color?: ColorValue }) => (
  <Icon name={['Fontisto', name]} size={25} color={color} />
);
