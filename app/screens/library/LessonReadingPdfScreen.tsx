import { type RouteProp, useRoute } from '@react-navigation/native';
import { hash } from '@/services/fileCache';
import type { Routes } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { SeekAudioPlayer } from '@/ui/SeekAudioPlayer';
import { PdfView } from '@/views/reading/PdfView';

/** The document of a lesson, with its recording. */
export default function LessonReadingPdfScreen() {
  const { goBack } = useAppNavigation();
  const { key, date_key, downloadUrl, downloadAudioUrl } =
    useRoute<RouteProp<Routes, 'LESSON_READING_PDF'>>().params.book;
  return (
    <PdfView
      key={downloadUrl}
      address={downloadUrl}
      footer={
        downloadAudioUrl && (
          <SeekAudioPlayer
            noShadow
            noSeekButton
            url={downloadAudioUrl}
            // Without a date, all lessons of a kind have the same key.
            filename={date_key ? `${key}${date_key}` : hash(downloadAudioUrl)}
          />
        )
      }
      goBack={goBack}
    />
  );
}
