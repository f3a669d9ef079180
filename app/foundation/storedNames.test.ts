/*
 * Checks the folder and the shape of each stored path. The paths are made while the table is built
 * and contain the time, so patterns count digits instead of comparing values. In the essay case,
 * `\w{18}` covers 5 characters of an id and 13 digits of milliseconds.
 */
import { chatFilePath, photoPath, postFilePath, workFilePath } from './storedNames';

test.each([
  [photoPath('face.jpg'), /^photo\/\d{18}face\.jpg$/],
  [postFilePath('image', 'trip.jpg'), /^discussion\/images\/\d{18}trip\.jpg$/],
  [postFilePath('application/pdf', 'plan.pdf'), /^discussion\/application\/pdfs\/\d{18}plan\.pdf$/],
  [chatFilePath('image', 'trip.jpg'), /^chat\/images\/\d{18}trip\.jpg$/],
  [chatFilePath('application/pdf', 'plan.pdf'), /^chat\/files\/\d{18}plan\.pdf$/],
  [workFilePath('My Essay (final).docx'), /^assignment\/files\/[A-Za-z0-9]{5}\d{13}-MyEssayfinal\.docx$/],
  [workFilePath('ផែនទី.pdf'), /-filename\.pdf$/],
  [workFilePath('drawing'), /-drawing\.unknown$/],
  [workFilePath('../../other/essay.pdf'), /^assignment\/files\/\w{18}-essay\.pdf$/],
  [photoPath('..\\..\\face.jpg'), /^photo\/\d{18}face\.jpg$/],
])('%s', (path, expected) => expect(path).toMatch(expected));
