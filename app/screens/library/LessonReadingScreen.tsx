import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { type Book, readBook } from '@/services/epub';
import { logFailure } from '@/foundation/log';
import type { Routes } from '@/foundation/routes';
import { files } from '@/platform/files';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { List } from '@/ui/List';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';
import { RichText } from '@/ui/RichText';
import { untilClosed } from '@/ui/untilClosed';

/** A lesson that is a book, from its cover to its end. */
export default function LessonReadingScreen() {
  const { goBack } = useAppNavigation();
  const { downloadUrl } = useRoute<RouteProp<Routes, 'LESSON_READING'>>().params.book;
  const [book, setBook] = useState<Book | 'failed'>();
  const isOpen = typeof book === 'object';

  useEffect(() => {
    const reading = files.read(downloadUrl).then(readBook);
    const outcome = reading.catch((error) => {
      logFailure('book', error);
      return 'failed' as const;
    });
    return untilClosed(outcome, setBook);
  }, [downloadUrl]);

  return (
    <Page scrolls={false} bar={<TitleHeaderBar goBack={goBack} title={isOpen ? book.title : ''} />}>
      <List
        rows={isOpen ? book.chapters : []}
        keyOf={(chapter) => chapter}
        renderRow={(chapter) => <RichText html={chapter} gap={14} />}
        gap={40}
        loading={!book}
        problem={book === 'failed' ? 'failed' : undefined}
      />
    </Page>
  );
}
