/*
 * Draws the bar at the top of the home page, as wide as the window, with its content held in a
 * centred column style. It pads itself for the status bar, so whatever holds it should not add the
 * top inset again.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { Picture } from '@/ui/Picture';

/** The school's logo and name, and a button to the notifications. */
export const HomeHeader = ({ onNotifications }: { onNotifications: () => void }) => {
  // Differs between devices, so the padding is set inline: an inset of 47 gives 55.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top + 8 }]}>
      <View style={styles.row}>
        <Picture source={SCHOOL.logo} size={45} />
        <View role="heading" aria-label={SCHOOL.name} style={styles.label}>
          <Picture source={SCHOOL.label_b} width={200} height={50} style={styles.picture} />
        </View>
        <IconButton icon="bell" label={strings('notification')} onPress={onNotifications} />
      </View>
    </View>
  );
};

/**
 * The name is a picture 200 wide. The label takes the space between logo and bell, and maxWidth
 * lets the picture shrink there on narrow windows instead of pushing the bell out.
 */
const styles = StyleSheet.create({
  bar: { paddingBottom: 8, backgroundColor: THEME.WHITE, borderBottomWidth: 1, borderColor: THEME.BORDER_COLOR },
  row: { ...column, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: THEME.BODY_HORIZONTAL },
  label: { flex: 1 },
  picture: { maxWidth: '100%' },
});
