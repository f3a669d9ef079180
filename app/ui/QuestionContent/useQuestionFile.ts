import { useState } from 'react';
import type { AttachedFile } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { validateFilePath } from '@/services/fileCache';
import { useIsMounted } from '../useIsMounted';

/** Where the pages stand that show PDF files. */
export interface PdfRoute {
  navigation: { navigate(name: string, params: { data: { downloadUrl: string } }): void };
  pdfRouteName: string;
}

/** A file of a question. It is kept on the device, and a PDF opens. */
export function useQuestionFile({ downloadUrl, key, filename, fileType }: AttachedFile, route?: PdfRoute) {
  const [opening, setOpening] = useState(false);
  const isOpen = useIsMounted();
  async function open() {
    setOpening(true);
    const path = await validateFilePath(downloadUrl, key + filename);
    // Whoever went on to another question wants no file of this one.
    if (!isOpen.current) return;
    setOpening(false);
    if (!path) alert(strings('wentWrong'));
    else if (fileType === 'application/pdf') {
      route?.navigation.navigate(route.pdfRouteName, { data: { downloadUrl: path } });
    }
  }
  return { opening, open };
}
