/*
 * Checks on a sample homework that its text comes through, and that an archive is refused for its
 * unpacked size, however small it is itself.
 */
import { readFileSync } from 'node:fs';
import { strToU8, unzipSync, zipSync } from 'fflate';
import { htmlOf } from './wordFile';

const document = readFileSync('local-cloud/school/files/samples/homework-way-to-school.docx');

test('a Word document is read, and one that would fill the memory is not', async () => {
  expect(await htmlOf(document)).toContain('My way to school');
  // Twenty million spaces exceed the ten million bytes allowed for texts.
  const swollen = zipSync({ ...unzipSync(document), 'word/comments.xml': strToU8(' '.repeat(20_000_000)) });
  expect(swollen.length).toBeLessThan(100_000);
  await expect(htmlOf(swollen)).rejects.toThrow('too large');
});
