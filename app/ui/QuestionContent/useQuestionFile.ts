import { useState } from 'react';
import type { AttachedFile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { validateFilePath } from '@/services/fileCache';
import { useIsMounted } from '../useIsMounted';

/** The page that shows PDF files, and its parameters. */
export interface PdfRoute {
  navigation: { navigate(name: string, params: { data: { downloadUrl: string } }): void };
  pdfRouteName: string;
}

/** Downloads a file of a question, and opens it if it is a PDF. */
export function useQuestionFile({ downloadUrl, key, filename, fileType }: AttachedFile, route?: PdfRoute) {
  const [opening, setOpening] = useState(false);
  const isOpen = useIsMounted();
  async function open() {
    setOpening(true);
    const path = await validateFilePath(downloadUrl, key + filename);
    // Meanwhile the student may have gone on to another question.
    if (!isOpen.current) return;
    setOpening(false);
    if (!path) alert(strings('wentWrong'));
    else if (fileType === 'application/pdf') {
      route?.navigation.navigate(route.pdfRouteName, { data: { downloadUrl: path } });
    }
  }
  return { opening, open };
}
