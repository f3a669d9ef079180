import type { WorkFile } from '@/foundation/records';
import { openFile, openLocalFile } from '@/ui/openFile';

/** Opens a file that the student has attached, stored or not. */
export const openWorkFile = (file: WorkFile) =>
  'uri' in file ? openLocalFile(file.uri, file.name) : openFile(file.downloadUrl, file.filename, file.name);
