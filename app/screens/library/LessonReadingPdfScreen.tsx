import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import type { Routes } from '@/foundation/routes';
import { PdfReader } from '@/platform/pdf';
import { SeekAudioPlayer } from '@/ui/SeekAudioPlayer';
import { TitleHeaderBar } from '@/ui/headers/TitleHeaderBar';
import { Message } from '@/ui/Message';
import { useAppNavigation } from '@/ui/navigation';
import { Page } from '@/ui/Page';

/** The document of a lesson, with the sound that belongs to it. */
export default function LessonReadingPdfScreen() {
  const { goBack } = useAppNavigation();
  const { book } = useRoute<RouteProp<Routes, 'LESSON_READING_PDF'>>().params;
  const { key, date_key, downloadUrl, downloadAudioUrl } = book;
  const [page, setPage] = useState(0);
  const [total, setTotal] = useState(0);
  const [failed, setFailed] = useState(false);
  return (
    <Page
      scrolls={false}
      bar={<TitleHeaderBar goBack={goBack} title={`${page} of ${total}`} />}
      footer={
        downloadAudioUrl && (
          <SeekAudioPlayer noShadow noSeekButton url={downloadAudioUrl} filename={`${key}${date_key ?? ''}`} />
        )
      }
    >
      {failed ? (
        <Message kind="failed" onRetry={() => setFailed(false)} />
      ) : (
        <PdfReader address={downloadUrl} onLoaded={setTotal} onPage={setPage} onFailure={() => setFailed(true)} />
      )}
    </Page>
  );
}
