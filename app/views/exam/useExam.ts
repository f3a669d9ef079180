import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { useAppNavigation } from '@/ui/navigation';
import type { PdfRoute } from '@/ui/QuestionContent';
import type { RunningExam } from './types';

export const ExamContext = createContext<RunningExam | null>(null);

/** What the page has to say to who answers. It stands above the footer, where it moves none of the answers. */
export const ExamNotice = createContext<ReactNode>(null);

/** The work that runs on this page. */
export function useExam(): RunningExam {
  const exam = useContext(ExamContext);
  if (!exam) throw new Error('This question stands outside an exam.');
  return exam;
}

/** Where the PDF files of questions open. */
export function usePdfRoute(): PdfRoute {
  const { navigate } = useAppNavigation();
  return useMemo(
    () => ({
      navigation: { navigate: (_name, params) => navigate('VIEW_PDF_EXAM', params) },
      pdfRouteName: 'VIEW_PDF_EXAM',
    }),
    [navigate],
  );
}
