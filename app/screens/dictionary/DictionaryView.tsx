import { StyleSheet, View } from 'react-native';
import { IMAGES } from '@/foundation/images';
import { THEME } from '@/foundation/theme';
import { strings } from '@/foundation/translator';
import { ACCENT } from '@/ui/accent';
import { IconButton } from '@/ui/Button';
import { useColumn } from '@/ui/column';
import { Input } from '@/ui/Input';
import { Page } from '@/ui/Page';
import { Picture } from '@/ui/Picture';
import { Text } from '@/ui/Text';

interface Props {
  textSearch: string;
  onTextChange: (text: string) => void;
  onSearch: () => unknown;
  goBack: () => unknown;
}

export function DictionaryView({ textSearch, onTextChange, onSearch, goBack }: Props) {
  const { column } = useColumn();
  return (
    <Page
      header={
        <View style={styles.head}>
          <IconButton icon="arrow-left" label={strings('back')} color={ACCENT} onPress={goBack} style={styles.round} />
          <Text kind="strong" role="heading" level={1} color={THEME.WHITE}>
            Dictionary
          </Text>
          <Text caption kind="title" level={2} color={THEME.WHITE} style={styles.question}>
            What word do you want to look up?
          </Text>
        </View>
      }
    >
      <View style={styles.row}>
        <Input
          kind="plain"
          label="Search for a word"
          value={textSearch}
          onChange={onTextChange}
          enterKeyHint="search"
          onSubmitEditing={onSearch}
          style={styles.field}
        />
        <IconButton
          icon="search"
          label={strings('search')}
          color={THEME.WHITE}
          onPress={onSearch}
          style={[styles.round, styles.search]}
        />
      </View>
      <Picture source={IMAGES.BOOKSHELF} width="100%" height={Math.min((2 * column) / 3, 320)} style={styles.shelf} />
    </Page>
  );
}

const styles = StyleSheet.create({
  head: { gap: 6 },
  round: { backgroundColor: THEME.WHITE, marginBottom: 8 },
  question: { maxWidth: '66%', fontSize: THEME.FONT_H3 },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 12 },
  field: { flex: 1 },
  search: { backgroundColor: ACCENT, marginBottom: 2 },
  shelf: { marginTop: 'auto' },
});
