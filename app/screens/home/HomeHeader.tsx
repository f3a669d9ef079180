import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { Picture } from '@/ui/Picture';

/** The school's logo and name, and the way to its notifications. */
export const HomeHeader = ({ onNotifications }: { onNotifications: () => void }) => {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top + 8 }]}>
      <Picture source={SCHOOL.logo} size={45} />
      <View style={styles.label}>
        <Picture source={SCHOOL.label_b} width={200} height={50} label={SCHOOL.name} style={styles.picture} />
      </View>
      <IconButton icon="bell" label={strings('notification')} onPress={onNotifications} />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 15,
    paddingBottom: 8,
    backgroundColor: THEME.WHITE,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: THEME.BORDER_COLOR,
  },
  label: { flex: 1 },
  picture: { maxWidth: '100%' },
});
