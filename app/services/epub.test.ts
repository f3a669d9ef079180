/*
 * Opens one real sample book and several tiny archives packed in memory, and checks the order of
 * chapters, the resolving of paths and the refusal of what is no book or too large.
 */
import { readFileSync } from 'node:fs';
import { strToU8, zipSync } from 'fflate';
import { openBook } from './epub';

const pack = (files: Readonly<Record<string, string>>) =>
  zipSync(Object.fromEntries(Object.entries(files).map(([path, text]) => [path, strToU8(text)])));
/**
 * Points the reader to a/book.opf, so the addresses in that index are resolved from the folder a.
 */
const container = { 'META-INF/container.xml': '<rootfile full-path="a/book.opf"/>' };

test('a book is read in its own order, with its pictures', () => {
  const book = openBook(readFileSync('local-cloud/school/files/samples/story-kite.epub'));
  expect(book.title).toBe('The Kite That Would Not Sing');
  expect(book.sections).toEqual(['cover', 'chapter-1', 'chapter-2', 'chapter-3'].map((name) => `EPUB/${name}.xhtml`));
  expect(book.readText('EPUB/chapter-1.xhtml')).toContain('Dara was eleven');
  // The letters /9j are how the first bytes of every JPEG look in base64, so this shows that the
  // picture itself was unpacked.
  expect(book.readFile('EPUB/cover.jpg')).toMatch(/^data:image\/jpeg;base64,\/9j/);
  expect([book.readText('none'), book.readFile('none')]).toEqual(['', '']);
});

test('chapters lie in folders of their own, and names may have a prefix', () => {
  const book = openBook(
    pack({
      ...container,
      'a/book.opf': `<dc:title> Tom &amp; Sok </dc:title>
        <opf:item id="b" href="text/2.xhtml"/><opf:item id="a" href="./text/one%20more&amp;.xhtml"/>
        <opf:itemref idref="a"/><opf:itemref idref="gone"/><opf:itemref idref="b"/>`,
    }),
  );
  expect(book.title).toBe('Tom & Sok');
  // The itemref tags set the order, not the item tags, and “gone” is skipped because no item has
  // that id. In the first address the entity and the %20 are decoded and the leading dot is
  // dropped.
  expect(book.sections).toEqual(['a/text/one more&.xhtml', 'a/text/2.xhtml']);
});

test('a book opens if the name of a file has a percent sign', () => {
  // “% o” is no valid escape, and decodeURIComponent would throw on it. The name has to be kept as
  // it is.
  const items = '<item id="a" href="50% off.xhtml"/><item id="b" href="2.xhtml"/>';
  const book = openBook(pack({ ...container, 'a/book.opf': `${items}<itemref idref="a"/><itemref idref="b"/>` }));
  expect(book.sections).toEqual(['a/50% off.xhtml', 'a/2.xhtml']);
});

test('another file is no book', () => {
  expect(() => openBook(strToU8('a text'))).toThrow();
  // This is a proper archive, unlike the text above, but it has no container and therefore no
  // chapters.
  expect(() => openBook(pack({ 'a.txt': 'a text' }))).toThrow('This is no book.');
});

test('a small archive that unpacks to hundreds of megabytes is not opened', () => {
  // Two files of 60 MB make 120, above the limit of 100 for a book, while ten times the packed
  // size stays below 10. The size is checked before the container is looked for, hence the message
  // about size.
  const zeros = new Uint8Array(60 * 2 ** 20);
  const archive = zipSync({ 'a.xhtml': zeros, 'b.xhtml': zeros }, { level: 1 });
  expect(archive.length).toBeLessThan(2 ** 20);
  expect(() => openBook(archive)).toThrow('This book is too large.');
});
