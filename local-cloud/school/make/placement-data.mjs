import { put, time, url, mime, kind, size } from './lib.mjs';
import { applicant, dezType, female, male, noMath, testLevels, testPrograms } from './applying-data.mjs';

const iepType = { key: 'exam_type_iep', name: 'IEP' };

// ---- questions
const khmer = { key: 1, name: 'ភាសាខ្មែរ', enName: 'Khmer' }, math = { key: 2, name: 'គណិតវិទ្យា', enName: 'Math' }, english = { key: 3, name: 'ភាសាអង់គ្លេស', enName: 'English' };
const KINDS = { choice: 1, reading: 2, third: 3, fourth: 4, pictures: 5, fields: 11 };
const file = (path, name = path.split('/').pop()) => ({ key: `file_test_${path.replace(/\W+/g, '_')}`, name, filename: name, downloadUrl: url(path), type: kind(path), fileType: mime(path), fileSize: size(path) });
/** pieces: "$v$" is a formula, "[way]" a blank, anything else a text */
const pieces = (k, ...parts) => parts.map((part, i) => {
  const isFill = part[0] === '[', p = isFill ? part.slice(1, -1) : part, isMath = p[0] === '$';
  return { key: `${k}_p${i + 1}`, type: isMath ? { key: 2, text: 'MathType' } : { key: 1, text: 'Text' }, text: isMath ? p.slice(1, -1) : p, ...(isFill && { isFill }) };
});
let minute = 0;
/** a set, with its questions below it or, for an essay, in it */
function set(bank, k, type, questions, more = {}) {
  const path = `${bank}/${k}`, isEssay = type === KINDS.third && !more.exam_type;
  put('placement', path, { key: k, created_at: time(-60, `09:${String(minute++).padStart(2, '0')}`), type: { key: type }, point: questions.length, ...more, ...(isEssay && { questions }) });
  if (!isEssay) for (const q of questions) put('placement', `${path}/questions/${q.key}`, q);
}
const options = (k, names) => names.map((name, i) => ({ key: `${k}_${i + 1}`, name }));
/** a question of a general test: the options stand in it, the right one is known to the school alone */
const ask = (k, name, names, more = {}) => ({ key: k, name, questions: options(k, names), ...more });
const isTrue = (k, ...parts) => ({ key: k, textQuestions: pieces(k, ...parts) });

// the general test: every kind that it has
set('testing_gep', 'gep_choice', KINDS.choice, [
  ask('gep_choice_1', 'My sister ___ to school by bicycle.', ['goes', 'go', 'going']),
  ask('gep_choice_2', 'What time is it?', ['Twenty to ten', 'Nine past eight', 'Half past ten'], { files: file('questions/clock.svg') }),
  ask('gep_choice_3', 'There aren’t ___ mangoes left.', ['any', 'some', 'a']),
], { name: 'Choose the right answer.' });
set('testing_gep', 'gep_reading', KINDS.reading, [
  isTrue('gep_reading_1', 'Dara lives on the same side of the river as his school.'),
  isTrue('gep_reading_2', 'The ferry waits for the children.'),
  ask('gep_reading_3', 'Why was Dara late on Monday?', ['There was too much fog.', 'He forgot his books.', 'The ferry was broken.']),
], {
  title: 'The ferry to school',
  name: 'Dara lives on the left bank of the river, and his school stands on the right bank. Every morning at half past six he walks down to the landing with his two cousins. The ferry is small and blue. Its captain, Mr. Sok, knows all the children by name, and when one of them is missing, he rings the bell and waits.</p><p>On Monday there was so much fog that nobody could see the water. Mr. Sok shook his head. “We leave when I can see the temple,” he said. The children sat down on the planks and did their homework. When the sun came through at last, it was nearly nine o’clock.</p><p>“You are late,” said the teacher. “Yes,” said Dara, “but our homework is finished.”',
  topicFile: file('questions/boat-times.svg'),
});
set('testing_gep', 'gep_listening', KINDS.fourth, ['library', 'notebook', 'rainbow', 'teacher', 'window'].map(word => ({ key: `gep_listening_${word.length}${word[0]}`, name: word, files: { ...file(`samples/pronunciation/${word}.mp3`, 'word.mp3'), key: `test_clip_${word.length}${word[0]}` } })), { name: 'Listen, and choose the word that you hear.' });
const card = (q, word) => ({ key: `${q}_${word}`, name: word, file: file(`words/${word}.svg`) });
set('testing_gep', 'gep_pictures', KINDS.pictures, [
  { key: 'gep_pictures_1', name: 'It flies, but it is no bird.', questions: ['kite', 'boat', 'drum', 'fish'].map(w => card('gep_pictures_1', w)) },
  { key: 'gep_pictures_2', name: 'You need it when it rains.', questions: ['hat', 'mango', 'umbrella', 'elephant'].map(w => card('gep_pictures_2', w)) },
], { name: 'Touch the right picture.' });
set('testing_gep', 'gep_writing', KINDS.third, [
  { key: 'gep_writing_1', question: 'Write about the way to your school. Who do you meet, and what do you see?' },
  { key: 'gep_writing_2', question: 'What would you change about your way to school?' },
], { name: 'Write five to ten sentences. You may also write on paper and attach a photo.', point: 10 });
// for small children
set('testing_kindergarten', 'small_pictures', KINDS.pictures, [{ key: 'small_pictures_1', name: 'Where is the elephant? · ដំរីនៅឯណា?', questions: ['elephant', 'hat', 'fish', 'boat'].map(w => card('small_pictures_1', w)) }], { name: 'Touch the right picture. · ចុចលើរូបភាពត្រឹមត្រូវ' });

// sets of tests with subjects
const rich = (k, question, answers, rights, files = []) => ({ key: k, textQuestions: pieces(k, ...question), files,
  answers: answers.map((a, i) => ({ key: `${k}_${i + 1}`, ...(a.downloadUrl ? { file: a } : { textOptions: pieces(`${k}_${i + 1}`, a) }), isCorrect: rights.includes(i) })) });
const pairs = (k, list) => list.map(([question, answer], i) => ({ key: `${k}_${i + 1}`, page_key: i + 1, textQuestions: pieces(`${k}_${i + 1}`, question), answerOptions: pieces(`${k}_${i + 1}_a`, answer) }));
const blank = (k, ...parts) => { const textQuestions = pieces(k, ...parts); return { key: k, textQuestions, answers: textQuestions.filter(p => p.isFill).map(p => ({ key: p.key, name: p.text, isCorrect: true })) }; };
const order = (k, answers) => ({ key: k, answers: answers.map((a, i) => ({ key: `${k}_${i + 1}`, textOptions: pieces(`${k}_${i + 1}`, a), isCorrect: true })) });
const dez = (subject, more) => ({ exam_type: dezType, subject, programLevelKey: testLevels.dez4.grade.key, ...more });
const iep = (subject, more) => ({ exam_type: iepType, subject, programLevelKey: noMath, ...more });

set('testing_dez', 'dez_khmer_reading', KINDS.reading, [
  isTrue('dez_khmer_reading_1', 'ខ្យងរត់លឿនជាងទន្សាយ។'),
  isTrue('dez_khmer_reading_2', 'ខ្យងបានហៅបងប្អូនរបស់វាមកជួយ។'),
  ask('dez_khmer_reading_3', 'តើរឿងនេះបង្រៀនយើងអំពីអ្វី?', ['កុំអួតអាង ហើយកុំមើលងាយអ្នកដទៃ', 'ត្រូវរត់ឱ្យលឿនជានិច្ច', 'កុំទៅជិតបឹង']),
], dez(khmer, {
  title: 'ទន្សាយ និងខ្យង',
  name: 'នៅក្បែរបឹងមួយ មានទន្សាយមួយក្បាលតែងតែអួតថា ខ្លួនរត់លឿនជាងគេ។ ថ្ងៃមួយ វាឃើញខ្យងមួយកំពុងវារយឺតៗ។ ទន្សាយសើចចំអក ហើយនិយាយថា «ឯងវារយឺតយ៉ាងនេះ តើពេលណាទើបដល់ផ្ទះ?» ខ្យងតបវិញថា «ព្រឹកស្អែក យើងប្រណាំងគ្នាជុំវិញបឹងនេះ»។</p><p>យប់នោះ ខ្យងបានហៅបងប្អូនរបស់វា ឱ្យទៅចាំនៅគ្រប់កន្លែងជុំវិញបឹង។ ព្រឹកឡើង ទន្សាយចាប់ផ្តើមរត់យ៉ាងលឿន។ រត់បានបន្តិច វាស្រែកហៅ «ខ្យងអើយ!»។ ខ្យងមួយនៅខាងមុខឆ្លើយថា «ខ្ញុំនៅទីនេះ!»។ ទន្សាយរត់កាន់តែលឿន ប៉ុន្តែរាល់ពេលដែលវាហៅ តែងតែមានខ្យងឆ្លើយពីខាងមុខ។</p><p>ទីបំផុត ទន្សាយអស់កម្លាំង ហើយទទួលចាញ់។ តាំងពីថ្ងៃនោះមក វាឈប់អួតទៀត។',
}));
set('testing_dez', 'dez_khmer_choice', KINDS.choice, [
  rich('dez_khmer_choice_1', ['តើពាក្យណាខ្លះជាឈ្មោះសត្វ?'], ['ដំរី', 'តុ', 'ត្រី', 'ឆ័ត្រ'], [0, 2]),
  rich('dez_khmer_choice_2', ['តើពាក្យណាសរសេរត្រឹមត្រូវ?'], ['សាលារៀន', 'សាលារៀណ', 'សាឡារៀន'], [0]),
], dez(khmer, { name: 'ជ្រើសរើសចម្លើយត្រឹមត្រូវ។ សំណួរខ្លះមានចម្លើយត្រឹមត្រូវច្រើន។' }));
set('testing_dez', 'dez_khmer_pairs', KINDS.third, pairs('dez_khmer_pairs', [['ធំ', 'តូច'], ['ក្តៅ', 'ត្រជាក់'], ['លឿន', 'យឺត']]), dez(khmer, { title: 'ពាក្យផ្ទុយ', name: 'ផ្គូផ្គងពាក្យនីមួយៗ ជាមួយពាក្យផ្ទុយរបស់វា។' }));
set('testing_dez', 'dez_khmer_words', KINDS.fourth, [
  blank('dez_khmer_words_1', 'កសិករភ្ជួរស្រែដោយប្រើ', '[គោ]', '។'), blank('dez_khmer_words_2', 'ទូកអណ្តែតលើ', '[ទឹក]', '។'), blank('dez_khmer_words_3', 'យើងអាន', '[សៀវភៅ]', 'នៅបណ្ណាល័យ។'),
], dez(khmer, { title: 'បំពេញចន្លោះ', name: 'ចុចលើចន្លោះ ហើយជ្រើសរើសពាក្យ។' }));
set('testing_dez', 'dez_khmer_order', KINDS.fields, [order('dez_khmer_order_1', ['ប្អូនស្រី', 'របស់ខ្ញុំ', 'ចូលចិត្ត', 'ច្រៀង'])], dez(khmer, { title: 'រៀបប្រយោគ', name: 'រៀបពាក្យឱ្យទៅជាប្រយោគត្រឹមត្រូវ។' }));

set('testing_dez', 'dez_math_choice', KINDS.choice, [
  rich('dez_math_choice_1', ['គណនា', '$\\frac{1}{2} + \\frac{1}{4}$', '។'], ['$\\frac{3}{4}$', '$\\frac{2}{6}$', '$\\frac{1}{6}$'], [0]),
  rich('dez_math_choice_2', ['តើរូបណាបង្ហាញ', '$\\frac{1}{4}$', '?'], [1, 2, 3].map(n => file(`questions/part-1-of-${n + 1}.svg`)), [2]),
  rich('dez_math_choice_3', ['តើឧបករណ៍ណាវាស់ប្រវែង?'], [file('questions/ruler.svg'), file('questions/thermometer.svg')], [0]),
  rich('dez_math_choice_4', ['សុភាអានសៀវភៅប៉ុន្មានក្បាលក្នុងខែទីពីរ?'], ['7', '5', '8'], [0], [file('questions/books-read.svg')]),
], dez(math, { name: 'ជ្រើសរើសចម្លើយត្រឹមត្រូវ។' }));
set('testing_dez', 'dez_math_pairs', KINDS.third, pairs('dez_math_pairs', [['$6 \\times 7$', '$42$'], ['$81 \\div 9$', '$9$'], ['$5^2$', '$25$']]), dez(math, { name: 'ផ្គូផ្គងប្រមាណវិធី ជាមួយលទ្ធផល។' }));
set('testing_dez', 'dez_math_order', KINDS.fields, [order('dez_math_order_1', ['$\\frac{1}{4}$', '$\\frac{1}{2}$', '$\\frac{3}{4}$'])], dez(math, { name: 'រៀបពីតូចទៅធំ។' }));

set('testing_dez', 'iep_khmer_choice', KINDS.choice, [rich('iep_khmer_choice_1', ['តើនេះជាអ្វី?'], ['ខ្លែង', 'ទូក', 'ស្គរ'], [0], [file('words/kite.svg')])], iep(khmer, { name: 'មើលរូបភាព ហើយជ្រើសរើសពាក្យ។' }));
set('testing_dez', 'iep_khmer_pairs', KINDS.third, pairs('iep_khmer_pairs', [['ម៉ែ', 'ឪ'], ['យប់', 'ថ្ងៃ']]), iep(khmer, { name: 'ផ្គូផ្គងពាក្យ។' }));
set('testing_dez', 'iep_english_choice', KINDS.choice, [rich('iep_english_choice_1', ['What is this?'], ['A drum', 'A hat', 'A fish'], [0], [file('words/drum.svg')])], iep(english, { name: 'Look at the picture.' }));
set('testing_dez', 'iep_english_words', KINDS.fourth, [blank('iep_english_words_1', 'The fish', '[swims]', 'in the river.'), blank('iep_english_words_2', 'The kite', '[flies]', 'in the wind.')], iep(english, { name: 'Fill the gaps.' }));

// ---- three applicants who wait for their tests
export const testers = [
  ['S37', 'Nhem', 'Sokha', 'ញ៉ែម', 'សុខា', female, 5210, '012000037', testPrograms.gep, null, 2],
  ['S38', 'Chea', 'Vibol', 'ជា', 'វិបុល', male, 3560, '012000038', testPrograms.dez, testLevels.dez4, 1],
  ['S39', 'Long', 'Sreyneang', 'ឡុង', 'ស្រីនាង', female, 2420, '012000039', testPrograms.iep, testLevels.iep1, 1],
].map(row => applicant(row, { isTakingTest: false }));
