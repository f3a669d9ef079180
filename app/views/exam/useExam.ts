/*
 * Hands the running work to the components of a page through a React context, and leads PDF files
 * of questions to the exam's own PDF page.
 */
import { createContext, useContext, useMemo } from 'react';
import { useAppNavigation } from '@/ui/navigation';
import type { PdfRoute } from '@/ui/QuestionContent';
import type { RunningExam } from './types';

export const ExamContext = createContext<RunningExam | null>(null);

/** The running work of this page. */
export function useExam(): RunningExam {
  const exam = useContext(ExamContext);
  // The context starts as null, so a component without a provider fails here at once.
  if (!exam) throw new Error('This question stands outside an exam.');
  return exam;
}

/** The page that opens PDF files of questions. */
export function usePdfRoute(): PdfRoute {
  const { navigate } = useAppNavigation();
  // Stays the same object until `navigate` changes. The route name given by the caller is ignored.
  return useMemo(
    () => ({
      navigation: { navigate: (_name, params) => navigate('VIEW_PDF_EXAM', params) },
      pdfRouteName: 'VIEW_PDF_EXAM',
    }),
    [navigate],
  );
}
