/*
 * Shows the book selected in the store and opens its file in a reader. `read` looks for the file,
 * checks that the page is still there and in front, and then navigates with the path it found. The
 * book does not come from the route, so without a selection there is only an empty page that can
 * be closed.
 */
import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { LibraryBook } from '@/foundation/records';
import { useBookStore } from '@/stores/library';
import { EmptyState } from '@/ui/EmptyState';
import { ModalHeader } from '@/ui/headers/ModalHeader';
import { useAppNavigation } from '@/ui/navigation';
import { findFile, tellNoFile } from '@/ui/openFile';
import { Page } from '@/ui/Page';
import { useIsMounted } from '@/ui/useIsMounted';
import { BookDetailView } from './BookDetailView';

const EPUB = 'application/epub+zip';

/** The book that was chosen last. */
export default observer(function BookDetailScreen() {
  const { selectedBook, progress } = useBookStore();
  const { goBack } = useAppNavigation();
  // The key gives another book a fresh Detail, so it does not start with the download state of the
  // one before.
  if (selectedBook) return <Detail key={selectedBook.key} book={selectedBook} progress={progress} />;
  return (
    <Page bar={<ModalHeader onPress={goBack} />}>
      <EmptyState />
    </Page>
  );
});

function Detail({ book, progress }: { book: LibraryBook; progress: boolean }) {
  const { goBack, navigate } = useAppNavigation();
  const page = useNavigation();
  const isMounted = useIsMounted();
  const [fetchingBook, setFetching] = useState(false);

  async function read() {
    const { downloadUrl, key = '', filename = '', fileType } = book.bookFileDetail ?? {};
    setFetching(true);
    const path = await findFile(downloadUrl, `${key}${filename}`);
    // The user may have left during the wait. The busy state ends before the check for focus, or a
    // page that was only covered would still be busy on return.
    if (!isMounted.current) return;
    setFetching(false);
    // Otherwise the reader would open over another page.
    if (!page.isFocused()) return;
    if (!path) return tellNoFile();
    // `downloadUrl` now holds the path that was found, not the address from the record.
    const file = { fileName: filename, key, downloadUrl: path };
    // A file type other than exactly EPUB, or none at all, opens in the PDF reader.
    navigate(fileType === EPUB ? 'READ_BOOK_EPUB' : 'READ_BOOK_PDF', { book: file });
  }

  return <BookDetailView book={book} progress={progress} fetchingBook={fetchingBook} onRead={read} goBack={goBack} />;
}
