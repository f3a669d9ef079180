import { type RouteProp, useRoute } from '@react-navigation/native';
import type { Routes } from '@/foundation/routes';
import { useAppNavigation } from '@/ui/navigation';
import { PdfView } from '@/views/reading/PdfView';

/** A single document, such as a book of the library or the prices of a campus. */
export default function ReadBookPdfScreen() {
  const { goBack } = useAppNavigation();
  const { downloadUrl } = useRoute<RouteProp<Routes, 'READ_BOOK_PDF'>>().params.book;
  return <PdfView key={downloadUrl} address={downloadUrl} goBack={goBack} />;
}
