import { StyleSheet, View } from 'react-native';
import type { BookGenre, BookSection, LibraryBook } from '@/foundation/records';
import { THEME } from '@/foundation/theme';
import type { Language, TextKey } from '@/foundation/translator';
import type { BookStore } from '@/stores/library';
import { COLUMN, column, useColumn } from '@/ui/column';
import { Message } from '@/ui/Message';
import { Notice } from '@/ui/Notice';
import { ListItemPlaceholder } from '@/ui/placeholders/ListItemPlaceholder';
import { Scroller } from '@/ui/Scroller';
import { SnapRow } from '@/ui/SnapRow';
import { Strip } from '@/ui/Strip';
import type { Reading } from '@/ui/useLoad';
import { HomeSection, INSET } from '@/views/HomeSection';
import { BookCoverCard } from './BookCoverCard';
import { BrowseRow } from './BrowseRow';
import { LibraryBar } from './LibraryBar';
import { LibraryHead } from './LibraryHead';
import { TopChartPage } from './TopChartPage';

type Lists = 'bookSlide' | 'newBooks' | 'topChartBooks' | 'bookSections' | 'bookGenres';
type Flags = 'loadingSlide' | 'loadingNewBooks' | 'loadingTopChart' | 'loadingSections' | 'loadingGenres';

interface Props extends Pick<BookStore, Lists | Flags>, Pick<Reading, 'problem' | 'onRetry'> {
  language: Language;
  onSearch: () => void;
  onBack?: () => void;
  onBook: (book: LibraryBook) => void;
  onSection: (section: BookSection) => void;
  onGenres: (genre: BookGenre) => void;
}

export function LibraryView({ problem, onRetry, onSearch, onBack, onBook, onSection, onGenres, ...library }: Props) {
  const { bookSlide, newBooks, topChartBooks, bookSections, bookGenres } = library;
  const holdsSomething = [bookSlide, newBooks, topChartBooks, bookSections, bookGenres].some(({ length }) => length);
  return (
    <View style={styles.page}>
      <LibraryBar onSearch={onSearch} onBack={onBack} />
      {problem && !holdsSomething ? (
        <Message kind={problem} onRetry={onRetry} />
      ) : (
        <Scroller showsVerticalScrollIndicator={false}>
          <LibraryHead
            language={library.language}
            loading={library.loadingSlide}
            slides={bookSlide}
            onGenres={onGenres}
          />
          {problem && (
            <View style={styles.notice}>
              <Notice problem={problem} onRetry={onRetry} />
            </View>
          )}
          <HomeSection title="newAndTrending">
            {library.loadingNewBooks && !newBooks.length ? (
              <ListItemPlaceholder count={2} />
            ) : (
              <Strip gap={16} inset={INSET}>
                {newBooks.map((book) => (
                  <BookCoverCard
                    key={book.id}
                    height={200}
                    bookUrl={{ uri: book.coverFileDetail?.downloadUrl }}
                    name={book.name}
                    onBook={() => onBook(book)}
                  />
                ))}
              </Strip>
            )}
          </HomeSection>
          {topChartBooks.length > 0 && <TopCharts rows={topChartBooks} onBook={onBook} />}
          <Shelves title="sections" loading={library.loadingSections} shelves={bookSections} onShelf={onSection} />
          <Shelves title="genres" loading={library.loadingGenres} shelves={bookGenres} onShelf={onGenres} />
        </Scroller>
      )}
    </View>
  );
}

/** Three books at a time. A part of the next ones is visible. */
function TopCharts({ rows, onBook }: { rows: Props['topChartBooks']; onBook: Props['onBook'] }) {
  const room = useColumn();
  const width = Math.min(room.column, COLUMN / 2 + INSET) - 2 * THEME.BODY_HORIZONTAL_ACTION;
  return (
    <HomeSection title="topCharts">
      <View style={{ marginHorizontal: -room.side - INSET }}>
        <SnapRow places={rows.length} step={width} inset={room.side + INSET}>
          {(place) => (
            <View style={styles.chart}>
              <TopChartPage books={rows[place] ?? []} onBook={onBook} />
            </View>
          )}
        </SnapRow>
      </View>
    </HomeSection>
  );
}

interface ShelvesProps {
  title: TextKey;
  loading: boolean;
  shelves: Props['bookSections'];
  onShelf: (shelf: BookSection) => void;
}

const Shelves = ({ title, loading, shelves, onShelf }: ShelvesProps) => (
  <HomeSection title={title} noBackground>
    {loading && !shelves.length ? (
      <ListItemPlaceholder count={3} />
    ) : (
      <View>
        {shelves.map((shelf, index) => (
          <BrowseRow key={shelf.id} item={shelf} isLast={index === shelves.length - 1} onPress={() => onShelf(shelf)} />
        ))}
      </View>
    )}
  </HomeSection>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: THEME.WHITE },
  notice: { ...column, paddingHorizontal: THEME.BODY_HORIZONTAL },
  chart: { paddingRight: 20 },
});
