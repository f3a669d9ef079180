/*
 * Lists the given books one below the other, with the cover beside the name and author. It keeps
 * no state: the caller chooses the books and their order, and a tap hands the whole record back
 * through onBook. The book's key also identifies its row, so two books with one key would clash.
 */
import { StyleSheet, View } from 'react-native';
import type { LibraryBook } from '@/foundation/records';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { Author } from './Author';
import { BookCoverCard } from './BookCoverCard';

interface Props {
  books: readonly LibraryBook[];
  onBook: (book: LibraryBook) => void;
}

/** Three books of the charts. */
export const TopChartPage = ({ books, onBook }: Props) => (
  <View style={styles.page}>
    {books.map((book) => (
      <Touchable key={book.key} onPress={() => onBook(book)} style={styles.line}>
        <BookCoverCard height={100} bookUrl={{ uri: book.coverFileDetail?.downloadUrl }} />
        <View style={styles.texts}>
          <Text kind="strong" numberOfLines={2}>
            {book.name}
          </Text>
          <Author authorRef={book.authorRef} />
        </View>
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { gap: 16, paddingVertical: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1, gap: 4 },
});
