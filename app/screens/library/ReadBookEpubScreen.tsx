import { type RouteProp, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { ReadingBook } from '@/foundation/records';
import { hash } from '@/services/fileCache';
import type { Routes } from '@/foundation/routes';
import { strings } from '@/foundation/translator';
import { useBookStore } from '@/stores/library';
import { Button } from '@/ui/Button';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { SeekAudioPlayer } from '@/ui/SeekAudioPlayer';
import { BookView, type Place } from '@/views/reading/BookView';
import { useReadingSettings } from '@/views/reading/useReadingSettings';
import { BookBar } from './BookBar';
import { useReadingReports } from './useReadingReports';

/** A book of the library or the book club. */
export default function ReadBookEpubScreen() {
  const { goBack } = useAppNavigation();
  const book = useRoute<RouteProp<Partial<Routes>, 'READ_BOOK_EPUB'>>().params?.book;
  if (book) return <Reader key={book.bookDownloadUrl ?? book.downloadUrl} given={book} />;
  return (
    <Page>
      <Message>
        <Button title={strings('back')} variant="quiet" onPress={goBack} />
      </Message>
    </Page>
  );
}

function Reader({ given }: { given: ReadingBook }) {
  const { goBack } = useAppNavigation();
  const { onReadBook } = useBookStore();
  const { bookDownloadUrl, downloadUrl, dataSetting, key, soundDownloadURL } = given;
  const look = useReadingSettings(dataSetting);
  /** The book as the store returned it after a report, if it did. */
  const [book, setBook] = useState(given);
  const [reading, setReading] = useState<{ place: Place; title: string }>();
  const listeningTime = useRef(0);

  const report = useReadingReports((readingTime) => {
    const { cfi = '', page = 0, total = 1 } = reading?.place ?? {};
    const settings = { location: cfi, ...look.settings, title: reading?.title ?? '' };
    onReadBook({ ...book }, readingTime, listeningTime.current, (page / total) * 100, settings, (_isKept, changed) =>
      setBook(changed),
    );
  });
  function leave() {
    report();
    goBack();
  }

  return (
    <BookView
      address={bookDownloadUrl ?? downloadUrl}
      look={look}
      counts
      onPlace={(place, title) => setReading({ place, title })}
      // There are no quizzes on books yet.
      action={<Button title="Take Quiz" style={styles.quiz} />}
      footer={
        <BookBar>
          {soundDownloadURL && (
            <SeekAudioPlayer
              noShadow
              url={soundDownloadURL}
              filename={key ?? hash(soundDownloadURL)}
              listeningTime={(seconds) => (listeningTime.current = seconds)}
            />
          )}
        </BookBar>
      }
      goBack={leave}
    />
  );
}

const styles = StyleSheet.create({ quiz: { minHeight: 44, backgroundColor: '#000' } });
