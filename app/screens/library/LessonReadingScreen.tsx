import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { BookView } from '@/views/reading/BookView';
import { useReadingSettings } from '@/views/reading/useReadingSettings';
import { BookBar } from './BookBar';

/** The book of a lesson. */
export default function LessonReadingScreen() {
  const { goBack } = useAppNavigation();
  const { downloadUrl, downloadAudioUrl } = useRoute<RouteProp<Routes, 'LESSON_READING'>>().params.book;
  const look = useReadingSettings();
  return (
    <BookView
      key={downloadUrl}
      address={downloadUrl}
      look={look}
      footer={downloadAudioUrl && <BookBar />}
      goBack={goBack}
    />
  );
}
