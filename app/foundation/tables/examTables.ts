/** The kinds of questions. Each section of an exam holds a copy of one of these records. */
export const EXAM_OBJ = {
  MCQ: {
    key: 1,
    kh: 'លំហាត់ជ្រើសចម្លើយត្រឹមត្រូវតែមួយគត់',
    name: 'Multiple Choice Question',
    icon: 'dialpad',
    router: 'mcq',
  },
  TRUE_FALSE: {
    key: 2,
    kh: 'លំហាត់សរសេរត្រូវឬខុស',
    name: 'True/False Question',
    icon: 'wrap_text',
    router: 'true-and-false-question',
  },
  MATCHING: {
    key: 3,
    kh: 'លំហាត់ផ្គូផ្គង',
    name: 'Matching Exercise',
    icon: 'transform',
    router: 'matching-exercises',
  },
  SENTENCE: {
    key: 4,
    kh: 'លំហាត់បំពេញល្បះ',
    name: 'Sentence Complete',
    icon: 'spellcheck',
    router: 'sentence-complete',
  },
  PICTURE_MATCHING: {
    key: 5,
    kh: 'លំហាត់រូបភាពបែបផ្គូផ្គង',
    name: 'Picture Matching',
    icon: 'image',
    router: 'picture-matching',
  },
  PICTURE_DESCRIPTION: {
    key: 6,
    kh: 'លំហាត់រូបភាពសរសេរ',
    name: 'Picture Description',
    icon: 'camera_alt',
    router: 'picture-description',
  },
  EXPLAIN: { key: 7, kh: 'លំហាត់ពន្យល់ពាក្យ', name: 'Explain', icon: 'info', router: 'explain' },
  WRITING: { key: 8, kh: 'សំណួរត្រិះរិះ', name: 'Writing', icon: 'perm_identity', router: 'writing' },
  ESSAY: { key: 9, kh: 'តែងសេចក្តី', name: 'Essay', icon: 'subject', router: 'essay' },
  EXERCISES: { key: 10, kh: 'លំហាត់ដំណោះស្រាយ', name: 'Exercise', icon: 'description', router: 'exercises' },
} as const;

export const EXAMS = Object.values(EXAM_OBJ);

/** The answers to a statement. Their keys are stored; `invoiceTables` has a table with numbers as keys. */
export const TRUE_FALSE = [
  { key: true, name: 'ត្រូវ', en_name: 'True' },
  { key: false, name: 'ខុស', en_name: 'False' },
] as const;

export { TRUE_FALSE_OBJ } from './invoiceTables';

const CONSONANTS = [...'កខគឃងចឆជឈញដឋឌឍណតថទធនបផពភមយរលវសហឡអ'];

/** A to Z, then AA, AB and so on. */
const latinLetter = (place: number): string =>
  (place < 26 ? '' : latinLetter(Math.floor(place / 26) - 1)) + String.fromCharCode(65 + (place % 26));

/** The letters in front of a question's answers. */
export const khChar = CONSONANTS.map((text, place) => ({ key: place + 1, text, en_text: latinLetter(place) }));

export const CLASSWORK_TYPE = {
  EXAM: { key: 1, name: 'ប្រឡងដោយមានរយៈពេល' },
  HOMEWORK: { key: 2, name: 'កិច្ចការផ្ទះ' },
  REVIEW_CLASSWORK: { key: 3, name: 'មើលអត្រាកំណែ' },
  SCHOOL_EXAM: { key: 4, name: 'ប្រឡង' },
} as const;
