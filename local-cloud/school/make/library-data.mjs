import { key, put, ref, store, time, url } from './lib.mjs';
import { students } from './people-data.mjs';
import { books } from './books.mjs';

// ---- the school's library. A slide or a list shows the highest page_key first.
const places = { authors: `${store}/book_store_authors`, genres: `${store}/book_store_genres` };
const author = (k, name, nameKh) => put('library', `${places.authors}/author_${k}`, { key: `author_${k}`, name, nameKh });
author('club', 'The school’s reading club', 'ក្លឹបអានរបស់សាលា');
author('romduol', 'Nuon Romduol', 'នួន រំដួល');
author('kolap', 'Tep Kolap', 'ទេព កុលាប');
author('ponleu', 'Chhim Ponleu', 'ឈឹម ពន្លឺ');
author('phkay', 'Uk Phkay', 'អ៊ុក ផ្កាយ');
author('mekhala', 'Sam Mekhala', 'សំ មេខលា');
author('tonle', 'Yim Tonle', 'យឹម ទន្លេ');

const shelf = (folder, k, n, icon, name, nameKh) => put('library', `${store}/${folder}/${k}`, { key: k, page_key: key(-100 - n), name, nameKh, ...(icon && { icon }) });
const genre = (k, n, icon, name, nameKh, slide, slideKh) => {
  shelf('book_store_genres', `genre_${k}`, n, icon, name, nameKh);
  put('library', `${store}/book_store_slides/slide_${k}`, { page_key: key(-100 - n), name, nameKh, description: slide, descriptionKh: slideKh, coverDownloadUrl: url(`library/slide-${k.replaceAll('_', '-')}.jpg`), genresRef: ref(`${places.genres}/genre_${k}`) });
};
genre('novels', 1, 'auto_stories', 'Novels', 'រឿងប្រលោមលោក', 'Stories that keep the lamp on', 'រឿងដែលធ្វើឱ្យអ្នកមិនចង់បិទភ្លើងគេង');
genre('science_fiction', 2, 'rocket_launch', 'Science fiction', 'រឿងបែបវិទ្យាសាស្ត្រ', 'A tuk-tuk, a ring of ice and no way back', 'តុកតុកមួយ រង្វង់ទឹកកកមួយ និងគ្មានផ្លូវត្រឡប់');
genre('science', 3, 'science', 'Science', 'វិទ្យាសាស្ត្រ', 'Ask why once more than your teacher likes', 'សួរថា «ហេតុអ្វី?» ម្តងទៀត');
genre('cooking', 4, null, 'Cooking', 'ការធ្វើម្ហូប', 'Lunch tastes better when you made it', 'អាហារដែលធ្វើដោយខ្លួនឯងឆ្ងាញ់ជាងគេ');

// The charts and the new books of guests have keys of their own.
const GUESTS = 'gbzeX68EuJccuvoi4gNG', CHARTS = 'section_top_charts', NEW = 'section_new';
const section = (k, ...more) => shelf('book_store_sections', `section_${k}`, ...more);
section('short', 1, 'timer', 'Read before the bell rings', 'អានចប់មុនកណ្តឹងរោទ៍');
section('bedtime', 2, 'nightlight', 'To read aloud at bedtime', 'សម្រាប់អានឱ្យប្អូនស្តាប់មុនពេលចូលគេង');
section('khmer', 3, 'star', 'Written in Khmer', 'សៀវភៅជាភាសាខ្មែរ');
section('homework', 4, 'book', 'Help with homework', 'ជំនួយសម្រាប់កិច្ចការផ្ទះ');

const file = ({ file: name, sample }) => ({ key: name, filename: (sample ?? `${name}.epub`).split('/').pop(), fileType: sample?.endsWith('.pdf') ? 'application/pdf' : 'application/epub+zip', downloadUrl: url(sample ?? `books/${name}.epub`) });
for (const [n, b] of books.entries()) {
  const k = `book_${b.file.replaceAll('-', '_')}`;
  put('library', `${store}/book_store_books/${k}`, {
    key: k, page_key: key(-10 - 3 * n), name: b.title, description: `<p>${b.about}</p>`, keyword: b.keyword, genresKey: `genre_${b.genre}`,
    sectionKey: [...b.sections.map(s => `section_${s}`), ...(b.charts ? [CHARTS, GUESTS] : []), ...(n < 8 ? [NEW] : []), ...(n % 2 === 0 && n < 12 ? [''] : [])],
    ...(b.author && { authorKey: `author_${b.author}`, authorRef: ref(`${places.authors}/author_${b.author}`) }),
    coverFileDetail: { downloadUrl: url(`book-cover/${b.cover}.jpg`) }, bookFileDetail: file(b), bookClub: !!b.club, length: b.pages, words: b.pages * 110,
  });
}

// ---- the reading club
const reader = students['1001'];
const club = `student_HVQ/${reader.key}`;
const mine = (title, day, readCompletion) => {
  const b = books.find(x => x.title === title), k = `book_${b.file.replaceAll('-', '_')}`;
  return {
    key: k, name: b.title, coverDownloadUrl: url(`book-cover/${b.cover}.jpg`), bookDownloadUrl: file(b).downloadUrl, addedDate: time(day, '16:10'),
    readCompletion, quiz: {}, totalPage: b.pages, words: b.pages * 110, dataSetting: {}, isPassed: readCompletion === 100,
  };
};
const own = [mine('The Kite That Would Not Sing', -6, 40), mine('The Boat That Carried the Moon', -30, 100), mine('My Robot Is Afraid of Chickens', -2, 0)];
put('library', club, {
  key: reader.key, profileRef: ref(`students/${reader.key}`), myBooks: [], assignments: [], currentBook: own[0],
  assessment: { wordsRead: 1200, quizAverage: 0, passedBook: 1, readTime: 5_400_000, listenTime: 1_500_000, totalMyBooks: own.length },
});
for (const book of own) put('library', `${club}/myBooks/${book.key}`, book);
