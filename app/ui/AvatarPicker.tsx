import { StyleSheet, View } from 'react-native';
import type { PictureFile } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { Busy } from './Busy';
import { Icon } from './Icon';
import { Picture } from './Picture';
import { Touchable } from './Touchable';

interface Props {
  avatar?: PictureFile | string | null;
  /** A new photo is being uploaded. */
  uploading?: boolean;
  onChangePhoto?: () => unknown;
  /** The button shows a pencil, since it opens the whole profile. */
  update?: boolean;
  /** Leaves out the button. */
  notChange?: boolean;
  size?: number;
  noShadow?: boolean;
}

/** A person's photo with a button that changes it. */
export function AvatarPicker({ avatar, uploading, onChangePhoto, update, notChange, size = 150, noShadow }: Props) {
  return (
    <View style={[styles.holder, { width: size, height: size }, !noShadow && styles.shadow]}>
      {uploading ? <Busy size="large" /> : <Picture source={avatar} size={size} round />}
      {!notChange && (
        <Touchable
          aria-label={strings('changePhoto')}
          disabled={uploading}
          onPress={onChangePhoto}
          style={({ hovered }) => [styles.button, hovered && styles.hovered]}
        >
          <View style={styles.badge}>
            <Icon name={['MaterialIcons', update ? 'create' : 'photo-camera']} size={THEME.FONT_H5} />
          </View>
        </Touchable>
      )}
    </View>
  );
}

const EDGE = 44;
const BADGE = 32;

const styles = StyleSheet.create({
  holder: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 1000,
    backgroundColor: THEME.WHITE,
  },
  // This button needs a stronger shadow than everything else on its page.
  // eslint-disable-next-line no-restricted-syntax
  shadow: { boxShadow: '0 3px 10px rgba(136,136,136,.54)' },
  // The area to press is larger than the drawn button, which is 5 points from the edges.
  button: {
    position: 'absolute',
    right: 5 - (EDGE - BADGE) / 2,
    bottom: 5 - (EDGE - BADGE) / 2,
    width: EDGE,
    height: EDGE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: EDGE / 2,
  },
  hovered: { backgroundColor: THEME.BLACK_ALPHA },
  badge: {
    width: BADGE,
    height: BADGE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: THEME.WHITE,
    borderRadius: BADGE / 2,
    backgroundColor: THEME.BACKGROUND_PRIMARY,
  },
});
