import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { FontGSansSemiBold } from '@/ui/fonts';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

type PictureName = 'term_icon' | 'event_icon' | 'partner_icon' | 'holiday_icon' | 'feedback_icon';
type Button = readonly [picture: PictureName, caption: TextKey, onPress: () => void];
type Actions = Readonly<Record<'onButton1' | 'onButton2' | 'onButton3' | 'onButton4', () => void>>;

export const HomeIconMenu = (on: Actions & { onButton5: () => void }) => (
  <Menu
    buttons={[
      ['term_icon', 'academicYear', on.onButton1],
      ['event_icon', 'events', on.onButton2],
      ['partner_icon', 'partners', on.onButton3],
      ['holiday_icon', 'holiday', on.onButton4],
      ['feedback_icon', 'feedback', on.onButton5],
    ]}
  />
);

export const HomeIconMenuCompact = (on: Actions) => (
  <Menu
    buttons={[
      ['term_icon', 'academicYear', on.onButton1],
      ['event_icon', 'events', on.onButton2],
      ['partner_icon', 'program', on.onButton3],
      ['holiday_icon', 'calender', on.onButton4],
    ]}
  />
);

const Menu = ({ buttons }: { buttons: readonly Button[] }) => (
  <View style={styles.menu}>
    {buttons.map(([picture, caption, onPress]) => (
      <Touchable key={caption} onPress={onPress} style={styles.button}>
        {({ hovered }) => (
          <>
            <View style={[styles.tile, hovered && styles.hovered]}>
              <Picture source={SCHOOL[picture]} size={50} />
            </View>
            <Text kind="note" english={FontGSansSemiBold} numberOfLines={2} style={styles.caption}>
              {strings(caption)}
            </Text>
          </>
        )}
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  menu: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    width: '100%',
    maxWidth: 720,
    alignSelf: 'center',
    paddingHorizontal: 6,
  },
  button: { flexGrow: 1, flexBasis: 56, alignItems: 'center', gap: 6, paddingVertical: 4 },
  tile: { borderRadius: 14, boxShadow: '0 2px 8px rgba(32,33,54,.08)' },
  hovered: { boxShadow: '0 4px 16px rgba(32,33,54,.18)' },
  caption: { fontSize: THEME.FONT_S, textAlign: 'center' },
});
