import { readFileSync } from 'node:fs';
import { strToU8, zipSync } from 'fflate';
import { readBook } from './epub';
import { htmlToString } from '@/foundation/html/htmlToString';

test('a book is read in its own order, with its pictures', () => {
  const { title, chapters } = readBook(readFileSync('local-cloud/school/files/samples/story-kite.epub'));
  expect(title).toBe('The Kite That Would Not Sing');
  expect(chapters).toHaveLength(4);
  expect(chapters[0]).toMatch(/<img src="data:image\/jpeg;base64,\/9j/);
  expect(htmlToString(chapters[1])).toContain('Dara');
});

test('chapters lie in folders of their own, and names may have a prefix', () => {
  const files = {
    'META-INF/container.xml': '<rootfile full-path="a/book.opf"/>',
    'a/book.opf': `<opf:item id="b" href="text/2.xhtml"/><opf:item id="a" href="./text/one%20more.xhtml"/>
      <opf:item id="p" href="p.png" media-type="image/png"/><opf:itemref idref="a"/><opf:itemref idref="b"/>`,
    'a/text/one more.xhtml': '<svg><image width="9" xlink:href="../p.png"/></svg>',
    'a/text/2.xhtml': '<p>Two</p>',
    'a/p.png': 'x',
  };
  const archive = zipSync(Object.fromEntries(Object.entries(files).map(([path, text]) => [path, strToU8(text)])));
  expect(readBook(archive).chapters).toEqual([
    '<svg><img width="9" src="data:image/png;base64,eA=="/></svg>',
    '<p>Two</p>',
  ]);
});

test('another file is no book', () => {
  expect(() => readBook(strToU8('a text'))).toThrow();
  expect(() => readBook(zipSync({ 'a.txt': strToU8('a text') }))).toThrow('This is no book.');
});
