import { StyleSheet, View } from 'react-native';
import { textIn } from '@/foundation/formatUtils';
import type { BookGenre, BookSlide } from '@/foundation/records';
import { SURFACES, THEME } from '@/foundation/theme';
import type { Language } from '@/foundation/translator';
import type { DocumentRef } from '@/platform/cloud';
import { Text } from '@/ui/Text';
import { ThumbnailImage } from '@/ui/ThumbnailImage';
import { Touchable } from '@/ui/Touchable';
import { useDocument } from '@/views/useDocument';

interface Props {
  item: BookSlide;
  language: Language;
  slideHeight: number;
  onGenres: (genre: BookGenre) => void;
}

/** Opens the books of a genre, as soon as the genre is known. */
export const GenreSlideCard = ({ item, ...rest }: Props) =>
  item.genresRef ? <Followed {...rest} item={item} genresRef={item.genresRef} /> : <Slide {...rest} item={item} />;

function Followed({ genresRef, onGenres, ...rest }: Props & { genresRef: DocumentRef<BookGenre> }) {
  const genre = useDocument(genresRef);
  return <Slide {...rest} onPress={() => genre && onGenres(genre)} />;
}

const Slide = ({ item, language, slideHeight, onPress }: Omit<Props, 'onGenres'> & { onPress?: () => void }) => (
  <Touchable onPress={onPress} style={styles.card}>
    <View style={styles.texts}>
      <Text kind="label" color={THEME.WHITE_AL} numberOfLines={1} style={styles.caption}>
        {textIn(language, item)}
      </Text>
      <Text kind="heading" color={THEME.WHITE} numberOfLines={2} style={styles.title}>
        {textIn(language, { name: item.description, khName: item.descriptionKh })}
      </Text>
    </View>
    <View style={[styles.picture, { height: slideHeight }]}>
      <ThumbnailImage
        source={{ uri: item.coverDownloadUrl }}
        size="720"
        isForceResize
        style={StyleSheet.absoluteFill}
      />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  card: { flex: 1, gap: 12 },
  // Keeps the pictures in line, however long the texts above them are.
  texts: { flexGrow: 1, gap: 2 },
  caption: { textTransform: 'uppercase' },
  title: { fontSize: THEME.FONT_H5 },
  picture: { borderRadius: THEME.CARD_RADIUS, overflow: 'hidden', boxShadow: SURFACES.floating.boxShadow },
});
