/*
 * Lets a signed-in student into the book club and shows an empty page to others. Club then starts
 * two loads, the membership and the student's books, and draws from the book store, which it
 * observes. Until the store has the member, it shows a loader or the reason why the check failed.
 */
import { observer } from 'mobx-react-lite';
import type { Keyed } from '@/foundation/records';
import { useStores } from '@/stores';
import { useBookStore } from '@/stores/library';
import { EmptyState } from '@/ui/EmptyState';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { LottieLoader } from '@/ui/LottieLoader';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { useLoad } from '@/ui/useLoad';
import { BookClubView } from './BookClubView';

/** The book club, which is for students only. */
export default observer(function BookClubScreen() {
  const { student } = useStores();
  const { goBack } = useAppNavigation();
  const { key } = student.account;
  // With `key` as the React key, another student gets a new Club, and no state of the one before
  // is carried over.
  if (student.loginType === 'STUDENT' && key) return <Club key={key} account={{ key }} />;
  return (
    <Page bar={<TitleHeaderBar goBack={goBack} />}>
      <EmptyState />
    </Page>
  );
});

const Club = observer(function Club({ account }: { account: Keyed }) {
  const book = useBookStore();
  const { student } = useStores();
  const { goBack, navigate } = useAppNavigation();
  // Neither load waits for the other. Only one problem is shown, the membership's before the
  // books', so a retry on the full page repeats both.
  const { problem, onRetry } = useLoad('member of the club', () => book.checkStudentRegisration(account));
  const reading = useLoad('books of the member', () => book.fetchMyBooks(account.key));
  const { hvqStudent, studentBooks, progress } = book;
  // A problem with the books is not shown at this point, as the view that would show it needs the
  // member.
  if (!hvqStudent) {
    return (
      <Page bar={<TitleHeaderBar goBack={goBack} />}>
        {problem ? <Message kind={problem} onRetry={onRetry} /> : <LottieLoader />}
      </Page>
    );
  }
  const { currentBook } = hvqStudent;
  return (
    <BookClubView
      displayName={student.displayName ?? ''}
      hvqStudent={hvqStudent}
      progress={progress}
      assignments={studentBooks}
      problem={problem ?? reading.problem}
      onRetry={() => Promise.all([onRetry(), reading.onRetry()])}
      onContinue={() => currentBook && navigate('READ_BOOK_EPUB', { book: currentBook })}
      onDictionary={() => navigate('DICTIONARY')}
      goBack={goBack}
    />
  );
});
