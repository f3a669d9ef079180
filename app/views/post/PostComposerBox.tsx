/*
 * Draws the box above a feed that invites the person to write a post: a prompt with their photo,
 * and a scrolling row of buttons for kinds of content. The prompt and all the buttons call the
 * same handler, so the page that opens isn't told which one was pressed. For parents the box stays
 * visible, but everything in it is disabled.
 */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import { type Language, strings, type TextKey } from '@/foundation/translator';
import { Button } from '@/ui/Button';
import { Card } from '@/ui/Card';
import type { FeatherName } from '@/ui/Icon';
import { SideScroller } from '@/ui/SideScroller';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { PersonPhoto } from '../PersonPhoto';

/**
 * Buttons appear in this order. The label is both the key of the translated title and the React
 * key, so no label may occur twice.
 */
const kinds: readonly { label: TextKey; icon: FeatherName; color: string }[] = [
  { label: 'photo', icon: 'image', color: THEME.POST_PHOTO },
  { label: 'voice', icon: 'mic', color: THEME.POST_VOICE },
  { label: 'video', icon: 'film', color: THEME.POST_VIDEO },
  { label: 'camera', icon: 'camera', color: THEME.POST_CAMERA },
];

interface Props {
  /**
   * Reaches only the prompt's text element. The words themselves are looked up without it.
   */
  language?: Language;
  photoUrl: Maybe<string>;
  /** Parents can only read. */
  isParent?: boolean;
  /**
   * Not called for parents, as the prompt and each button are disabled for them. The prompt is
   * also faded through its own style, while the buttons are only told that they are disabled.
   */
  onPress: () => unknown;
}

/** Opens the page for a new post. All its buttons do the same. */
export const PostComposerBox = ({ language, photoUrl, isParent, onPress }: Props) => (
  <Card style={styles.box}>
    <Touchable disabled={isParent} onPress={onPress} style={[styles.prompt, isParent && styles.closed]}>
      {({ hovered }) => (
        <>
          <PersonPhoto fileUrl={photoUrl} size={32} />
          <View style={[styles.field, hovered && styles.hovered]}>
            <Text color={THEME.SUB_TEXT} language={language}>
              {strings('whatOnYourMind')}
            </Text>
          </View>
        </>
      )}
    </Touchable>
    <SideScroller showsHorizontalScrollIndicator={false} style={styles.row} contentContainerStyle={styles.kinds}>
      {kinds.map(({ label, icon, color }) => (
        <Button
          key={label}
          small
          title={strings(label)}
          icon={icon}
          colors={[color]}
          disabled={isParent}
          onPress={onPress}
        />
      ))}
    </SideScroller>
  </Card>
);

/**
 * The hovered style comes after the field's in the list, so its background wins. The prompt keeps
 * a height of at least 44, although the photo in it is only 32, which leaves enough room to press.
 */
const styles = StyleSheet.create({
  box: { flexDirection: 'column', alignItems: 'stretch', gap: 10 },
  closed: { opacity: 0.45 },
  prompt: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  field: {
    flex: 1,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: THEME.RADIUS_BUTTON,
    backgroundColor: THEME.BACKGROUND_INPUT,
  },
  hovered: { backgroundColor: THEME.BACKGROUND },
  // Up to the card's edges.
  row: { marginHorizontal: -14 },
  kinds: { gap: 8, paddingHorizontal: 14 },
});
