import type { WorkFile } from '@/foundation/records';
import { openFile, openLocalFile } from '@/ui/openFile';

/** Shows a student what they have attached, be it stored already or not. */
export const openWorkFile = (file: WorkFile) =>
  'uri' in file ? openLocalFile(file.uri, file.name) : openFile(file.downloadUrl, file.filename, file.name);
