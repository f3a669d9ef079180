import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { Picture } from '@/ui/Picture';

interface Props {
  fileUrl: Maybe<string>;
  size: number;
  /** The colour of a dot that tells whether they are online. */
  dot?: string;
  /** For screen readers, where no name stands beside it. */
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
