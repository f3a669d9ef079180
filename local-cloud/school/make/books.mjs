// The books of the library. node make/books.mjs writes those that are no sample of their own: a cover and a first page.
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { strToU8, zipSync } from 'fflate';
import { root } from './lib.mjs';

const book = (cover, author, title, keyword, pages, sections, about, text, more = {}) => ({ cover, file: cover.replace('cover-', ''), author, title, keyword, pages, sections, about, text, genre: { cooking: 'cooking', novel: 'novels', sci: 'science_fiction', science: 'science' }[cover.split('-')[1]], ...more });
const charts = { charts: true };
const club = { charts: true, club: true };

/** Newest first. */
export const books = [
  book('cover-novel-1', 'club', 'The Kite That Would Not Sing', 'KITE THAT WOULD NOT SING', 14, ['short'], 'Dara’s kite flies higher than all others, but it does not hum. What does it lack? An old man in a palm tree knows, and he wants to be asked politely.', '', { ...club, sample: 'samples/story-kite.epub' }),
  book('cover-novel-3', 'romduol', 'ដំរីតូច និងពពកក្រហម', 'ដំរីតូច និងពពកក្រហម', 24, ['khmer', 'bedtime'], 'ដំរីតូចមួយដើរតាមពពកក្រហមឆ្លងកាត់ព្រៃទាំងមូល ព្រោះវាគិតថាពពកនោះវង្វេងផ្លូវ។', 'ព្រឹកមួយ ដំរីតូចភ្ញាក់ឡើងមុនគេ។ លើមេឃមានពពកក្រហមមួយដុំ អណ្តែតតែម្នាក់ឯង។ «ឯងវង្វេងផ្លូវមែនទេ?» ដំរីតូចសួរ។ ពពកមិនឆ្លើយទេ វាគ្រាន់តែអណ្តែតយឺតៗទៅរកភ្នំ។', charts),
  book('cover-sci-fi-2', 'phkay', 'Tuk-Tuk to Saturn', 'TUK-TUK TO SATURN', 32, ['short'], 'Uncle Sareth repairs everything, also what was not broken. Since Thursday his tuk-tuk flies.', 'The engine coughed twice, and then there was no road under us any more. “That,” said Uncle Sareth, “is the new carburettor.” Below us the market got smaller and smaller. I held on to the mangoes.', charts),
  book('cover-science-1', 'kolap', 'Why Is a Mango Sweet?', 'MANGO: WHY IS IT SWEET?', 18, ['homework', 'short'], 'Because the tree wants something from you. Eleven questions about fruit, and one experiment that you may eat.', 'A green mango is sour because it is not ready. Its seed is still soft, and the tree would rather keep it. When the seed is hard, the fruit turns its starch into sugar, and calls for whoever may carry it away: a bat, a bird, or you.', charts),
  book('cover-novel-2', 'tonle', 'The Boat That Carried the Moon', 'BOAT THAT CARRIED THE MOON', 28, ['bedtime'], 'Every night the ferryman brings one passenger across who never pays. Tonight he asks why.', 'The last passenger always came after ten. She sat down at the bow, said nothing, and the water around the boat turned silver. My grandfather never asked her for money. “She pays,” he said. “Look how well I can see.”', club),
  book('cover-novel-7', 'ponleu', 'ផ្ទះលើដើមត្នោត', 'ផ្ទះលើដើមត្នោត', 36, ['khmer'], 'បងប្អូនបីនាក់សាងសង់ផ្ទះមួយនៅលើដើមត្នោតខ្ពស់ជាងគេក្នុងភូមិ។ ពេលទឹកជំនន់មកដល់ អ្នកភូមិទាំងអស់ចង់ឡើងទៅលើ។', 'ដំបូងគេទាំងអស់គ្នាសើចចំអក។ «ផ្ទះលើដើមត្នោត? ហើយចុះបើចង់ទៅបង្គន់?» ពូសុខសួរ។ បងធំមិនឆ្លើយទេ។ គាត់កំពុងចងកាំជណ្តើរទីដប់ពីរ។', charts),
  book('cover-sci-fi-5', 'ponleu', 'My Robot Is Afraid of Chickens', 'ROBOT WHO IS AFRAID OF CHICKENS', 22, ['short', 'bedtime'], 'He can lift a motorbike and count to a billion. But there is this one hen.', 'The hen looked at the robot. The robot looked at the hen. Then the robot climbed on the roof. “It has no off switch,” he said from above.', club),
  book('cover-science-7', 'mekhala', 'Three Squares and a Triangle', 'TRIANGLE AND THREE SQUARES', 3, ['homework'], 'The theorem of Pythagoras on three pages, with a rope, a ramp and a drawing that proves it.', '', { sample: 'samples/lesson-pythagoras.pdf' }),
  book('cover-science-6', 'phkay', 'ផ្កាយលើវាលស្រែ', 'ផ្កាយលើវាលស្រែ', 20, ['khmer', 'homework'], 'មើលមេឃយប់ពីកណ្តាលវាលស្រែ៖ ផ្កាយណាជាភព ផ្កាយណាជាផ្កាយរណប និងពន្លឺណាជាពិលរបស់លោកតា។', 'ពន្លត់ពិល រួចរង់ចាំដប់នាទី។ ភ្នែករបស់អ្នកត្រូវការពេល។ ឥឡូវសូមមើលឡើងលើ៖ ផ្កាយដែលមិនភ្លឹបភ្លែតនោះ គឺជាភពមួយ។', charts),
  book('cover-novel-5', 'ponleu', 'Who Rang the Bell at Midnight?', 'BELL AT MIDNIGHT: WHO RANG IT?', 40, [], 'The pagoda is locked, the rope is wet and the owl says nothing. A case for Sophea and her little brother.', 'It rang once. Nobody rings a bell once by accident, Sophea thought. She took the torch, the umbrella and, because he would not stay behind, her brother.', charts),
  book('cover-cooking-1', 'kolap', 'Grandmother’s Noodle Book', 'NOODLE BOOK OF GRANDMOTHER', 30, ['homework'], 'Nine soups for five people and one pot. Ask somebody tall to help with the hot water.', 'First, wash your hands. Second, wash the herbs. Third, send everybody who only wants to taste out of the kitchen. Now we can begin: two handfuls of noodles for each person, and three for your uncle.'),
  book('cover-sci-fi-1', 'mekhala', 'The Tin Buffalo', 'BUFFALO OF TIN', 34, [], 'It ploughs day and night and never gets tired. Then it stops in the middle of the field and looks at the sunset.', 'Father said it had run out of battery. But I had seen its eyes. They were turned to the west, where the sky was red, and they were not blinking at all.'),
  book('cover-novel-6', 'romduol', 'Two Sisters, One Bicycle', 'BICYCLE OF TWO SISTERS', 26, ['short'], 'School begins at seven for both, but at two ends of the town.', 'Monday it is mine. Tuesday it is Maly’s. On Wednesday we fight. This is the story of a Wednesday.'),
  book('cover-science-3', 'kolap', 'តើភ្លៀងមកពីណា?', 'ភ្លៀងមកពីណា?', 16, ['khmer', 'homework'], 'ដំណើររបស់តំណក់ទឹកមួយ ពីបឹងទន្លេសាប ឡើងទៅលើមេឃ ហើយធ្លាក់មកលើច្រមុះរបស់អ្នក។', 'ដាក់ទឹកមួយចានក្រោមពន្លឺថ្ងៃ។ នៅពេលល្ងាច ទឹកនៅសល់តិចជាងមុន។ គ្មាននរណាផឹកទេ។ តើវាទៅណា?'),
  book('cover-novel-8', 'phkay', 'The Cat Who Counted Lanterns', 'CAT WHO COUNTED LANTERNS', 12, ['bedtime', 'short'], 'On the night of the water festival there are a thousand lanterns on the river. The cat says there is one too many.', 'Nine hundred and ninety-nine, a thousand. The cat sat up. A thousand and one. That last one had whiskers.'),
  book('cover-sci-fi-3', 'phkay', 'សាលារៀនលើព្រះច័ន្ទ', 'សាលារៀនលើព្រះច័ន្ទ', 38, ['khmer'], 'នៅទីនោះ បាល់មួយទាត់ហោះបានប្រាំមួយដងឆ្ងាយជាងនៅលើផែនដី ហើយគ្មាននរណាអាចមកយឺតបានទេ។', 'កណ្តឹងរោទ៍ ប៉ុន្តែគ្មាននរណាឮ ព្រោះនៅលើព្រះច័ន្ទគ្មានខ្យល់។ ដូច្នេះ លោកគ្រូគ្រវីទង់ពណ៌លឿង។'),
  book('cover-science-2', 'romduol', '206 Bones and Me', 'BONES: 206 OF THEM AND ME', 24, ['homework'], 'Where they are, what they do, and why you were born with more of them.', 'Touch your ear. No bone there. Touch your nose: half and half. Now close your hand. You have just moved twenty-seven of them.'),
  book('cover-novel-9', 'tonle', 'Letters from the Floating School', 'LETTERS FROM THE FLOATING SCHOOL', 44, [], 'When the lake rises, the school moves. Its pupils write to a friend who has never seen a boat.', 'Dear Vanna, today our school is two kilometres further north than yesterday. Please use the new address. It is the same address, but wetter.'),
  book('cover-sci-fi-4', 'mekhala', 'The Girl Who Stopped the Rain', 'RAIN: THE GIRL WHO STOPPED IT', 36, [], 'She only wanted a dry football field. Now the rice is thirsty, and the clouds won’t talk to her.', 'It is easy to stop the rain. You have to mean it, that is all. To start it again, you have to say sorry to a cloud.'),
  book('cover-science-4', 'mekhala', 'Ants Are Stronger Than You', 'ANTS ARE STRONGER THAN YOU', 14, ['homework', 'short'], 'They carry twenty times their weight and never ask whose turn it is.', 'Put one grain of rice beside an ants’ road and wait. The first one walks around it. The second one stops. What happens then takes four minutes, and is better than television.'),
  book('cover-sci-fi-6', 'tonle', 'The City under the Mekong', 'CITY UNDER THE MEKONG', 48, [], 'A diver finds a street lamp on the ground of the river. It is lit.', 'There was a bench beside the lamp, and on the bench sat a catfish with a newspaper. “You are late,” it said.'),
  book('cover-science-5', 'ponleu', 'Machines from the Market', 'MACHINES FROM THE MARKET', 28, ['homework'], 'A lamp from a bottle, a crane from spoons and a car that runs on a balloon. All parts cost less than a noodle soup.', 'You need a bottle, a balloon, two straws and four lids of the same size. Ask before you take the lids.'),
  book('cover-novel-4', null, 'សូមបើកអាន', 'សូមបើកអាន', 8, ['khmer', 'short'], 'សៀវភៅដែលគ្មានអ្នកណាដឹងថានរណាសរសេរ។ បើអ្នកបើកវា រឿងក៏ចាប់ផ្តើម។', 'អរគុណដែលបានបើកខ្ញុំ! នៅក្នុងទូងងឹតណាស់។'),
];

function write({ file, cover, title, text }) {
  const language = /[ក-៹]/.test(title) ? 'km' : 'en';
  const page = (name, body) => `<?xml version="1.0" encoding="UTF-8"?>\n<html xmlns="http://www.w3.org/1999/xhtml" lang="${language}"><head><title>${name}</title><link rel="stylesheet" type="text/css" href="style.css"/></head><body>${body}</body></html>\n`;
  const parts = {
    mimetype: 'application/epub+zip',
    'META-INF/container.xml': '<?xml version="1.0"?>\n<container version="1.0" xmlns="urn:oasis:names:tc:opendocument:xmlns:container"><rootfiles><rootfile full-path="EPUB/book.opf" media-type="application/oebps-package+xml"/></rootfiles></container>\n',
    'EPUB/book.opf': `<?xml version="1.0" encoding="UTF-8"?>\n<package xmlns="http://www.idpf.org/2007/opf" version="3.0" unique-identifier="id"><metadata xmlns:dc="http://purl.org/dc/elements/1.1/"><dc:identifier id="id">larimond-${file}</dc:identifier><dc:title>${title}</dc:title><dc:language>${language}</dc:language><meta property="dcterms:modified">2026-01-05T08:00:00Z</meta></metadata><manifest><item id="nav" href="nav.xhtml" media-type="application/xhtml+xml" properties="nav"/><item id="style" href="style.css" media-type="text/css"/><item id="picture" href="cover.jpg" media-type="image/jpeg" properties="cover-image"/><item id="cover" href="cover.xhtml" media-type="application/xhtml+xml"/><item id="first" href="first.xhtml" media-type="application/xhtml+xml"/></manifest><spine><itemref idref="cover"/><itemref idref="first"/></spine></package>\n`,
    'EPUB/nav.xhtml': page(title, `<nav xmlns:epub="http://www.idpf.org/2007/ops" epub:type="toc"><ol><li><a href="first.xhtml">${title}</a></li></ol></nav>`),
    'EPUB/style.css': 'body { line-height: 1.7; margin: 0 5%; }\nh1 { font-size: 1.4em; }\n.cover { text-align: center; }\n.cover img { max-width: 100%; max-height: 100%; }\n',
    'EPUB/cover.xhtml': page(title, `<div class="cover"><img src="cover.jpg" alt="${title}"/></div>`),
    'EPUB/first.xhtml': page(title, `<h1>${title}</h1><p>${text}</p>`),
  };
  const files = Object.fromEntries(Object.entries(parts).map(([name, content]) => [name, [strToU8(content), { level: name === 'mimetype' ? 0 : 9 }]]));
  files['EPUB/cover.jpg'] = [readFileSync(join(root, '../../app/modules/book-cover', `${cover}.jpg`)), { level: 0 }];
  writeFileSync(`${root}/files/books/${file}.epub`, zipSync(files, { mtime: new Date(2026, 0, 5, 8) }));
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  mkdirSync(`${root}/files/books`, { recursive: true });
  books.filter(({ sample }) => !sample).forEach(write);
}
