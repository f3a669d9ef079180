import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Picture } from '@/ui/Picture';

interface Props {
  fileUrl: Maybe<string>;
  size: number;
  /** Adds a dot in this colour, which tells whether the person is online. */
  dot?: string;
  /** A text for screen readers. Leave it out if the name is beside the photo. */
  name?: Maybe<string>;
}

export const PersonPhoto = ({ fileUrl, size, dot, name }: Props) => (
  <View>
    <Picture source={fileUrl || THEME.AVATAR_ACCOUNT} size={size} label={name ?? undefined} round />
    {dot && <View style={[styles.dot, { backgroundColor: dot }]} />}
  </View>
);

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    right: -1,
    bottom: -1,
    width: 13,
    height: 13,
    borderWidth: 2,
    borderColor: THEME.WHITE,
    borderRadius: 7,
  },
});
