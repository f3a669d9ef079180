import type { ExamSection } from '../records/exams';
import type { Maybe } from '../records/common';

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

interface ExamRules {
  /** The questions stay in order, since their numbers are those in the picture. */
  readonly keepsQuestions?: true;
  /**
   * The answers stay in order: blanks belong to places in the text, and parts of a written question may build on each
   * other.
   */
  readonly keepsAnswers?: true;
  /** All questions stand on one page. Otherwise each counts as a page. */
  readonly isOnePage?: true;
}

/** What a section of each kind does in a running exam or homework. `views/exam/sections.tsx` has its looks. */
const rules: Readonly<Record<(typeof EXAMS)[number]['key'], ExamRules>> = {
  [EXAM_OBJ.MCQ.key]: {},
  [EXAM_OBJ.TRUE_FALSE.key]: {},
  [EXAM_OBJ.MATCHING.key]: { isOnePage: true },
  [EXAM_OBJ.SENTENCE.key]: { keepsAnswers: true },
  [EXAM_OBJ.PICTURE_MATCHING.key]: {},
  [EXAM_OBJ.PICTURE_DESCRIPTION.key]: { keepsQuestions: true, isOnePage: true },
  [EXAM_OBJ.EXPLAIN.key]: { keepsAnswers: true },
  [EXAM_OBJ.WRITING.key]: { keepsAnswers: true },
  [EXAM_OBJ.ESSAY.key]: { keepsAnswers: true },
  [EXAM_OBJ.EXERCISES.key]: { keepsAnswers: true },
};

/** A stored section may have a kind that the app does not know. */
export const examRules = (section: Maybe<Pick<ExamSection, 'examType'>>): ExamRules =>
  (rules as Readonly<Record<number, ExamRules | undefined>>)[section?.examType?.key ?? 0] ?? {};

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
