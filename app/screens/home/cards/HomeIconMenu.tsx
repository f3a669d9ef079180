import { StyleSheet, View } from 'react-native';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { SURFACES, THEME } from '@/foundation/theme';
import { strings, type TextKey } from '@/foundation/translator';
import { column } from '@/ui/column';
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
            <Text caption kind="note" english={FontGSansSemiBold} numberOfLines={2} style={styles.caption}>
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
    ...column,
    paddingHorizontal: 6,
  },
  button: { flexGrow: 1, flexBasis: 56, alignItems: 'center', gap: 6, paddingVertical: 4 },
  tile: { borderRadius: 14, boxShadow: SURFACES.card.boxShadow },
  hovered: { boxShadow: SURFACES.floating.boxShadow },
  caption: { fontSize: THEME.FONT_S, textAlign: 'center' },
});
