import { StyleSheet, View } from 'react-native';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { IconButton } from '@/ui/Button';
import { column } from '@/ui/column';
import { fontGeorgiaBold } from '@/ui/fonts';
import { PhoneBar } from '@/ui/PhoneBar';
import { SafeAreaContainer } from '@/ui/SafeAreaContainer';
import { Text } from '@/ui/Text';
import { INSET } from '@/views/HomeSection';

interface Props {
  onSearch: () => void;
  /** Only needed when the library is a page, not for the tab. */
  onBack?: () => void;
}

export const LibraryBar = ({ onSearch, onBack }: Props) => (
  <SafeAreaContainer edges={['top', 'left', 'right']} style={styles.bar}>
    <PhoneBar look="white" />
    <View style={styles.row}>
      {onBack && <IconButton icon="chevron-left" label={strings('back')} color={THEME.WHITE} onPress={onBack} />}
      <Text kind="title" english={fontGeorgiaBold} color={THEME.WHITE} numberOfLines={1} style={styles.title}>
        {strings('library')}
      </Text>
      <IconButton
        icon="search"
        label={strings('searchBook')}
        color={THEME.WHITE}
        onPress={onSearch}
        style={styles.search}
      />
    </View>
  </SafeAreaContainer>
);

const styles = StyleSheet.create({
  bar: { backgroundColor: THEME.TF_YELLOW },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: INSET,
  },
  title: { flex: 1 },
  search: { backgroundColor: 'rgba(0,0,0,.3)' },
});
