import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { PdfView } from '@/views/reading/PdfView';

/** A document of a question or a topic. The exam stays open below. */
export default function ExamPdfScreen() {
  const { goBack } = useAppNavigation();
  const { downloadUrl } = useRoute<RouteProp<Routes, 'VIEW_PDF_EXAM'>>().params.data;
  return <PdfView key={downloadUrl} address={downloadUrl} goBack={goBack} />;
}
