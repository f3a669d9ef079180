/** The kinds of English exercises. Their keys are stored, and part of route names: "sentece_structure" stays as it is. */
export const ACTIVITY_TYPES = {
  conversation: { key: 'conversation', name: 'Conversation' },
  key_vocabulary: { key: 'key_vocabulary', name: 'Key vocabulary' },
  word_pronunciation: { key: 'word_pronunciation', name: 'Word pronunciation' },
  sentence_pronunciation: { key: 'sentence_pronunciation', name: 'Sentence pronunciation' },
  sentence_completion: { key: 'sentence_completion', name: 'Sentence completion' },
  dictation: { key: 'dictation', name: 'Dictation' },
  picture_description: { key: 'picture_description', name: 'Picture Description' },
  multiple_choice: { key: 'multiple_choice', name: 'Multiple choice questions' },
  rewording: { key: 'rewording', name: 'Rewording' },
  sentece_structure: { key: 'sentece_structure', name: 'Sentence structure' },
  matching_exercise: { key: 'matching_exercise', name: 'Matching exercise' },
  word_class: { key: 'word_class', name: 'Word class' },
  common_mistakes: { key: 'common_mistakes', name: 'Common mistakes' },
  hangman: { key: 'hangman', name: 'Hangman' },
  short_story: { key: 'short_story', name: 'Short story' },
  tongue_twister: { key: 'tongue_twister', name: 'Tongue twister' },
} as const;

/** What the button below an exercise does. */
export const SUBMIT_TYPES = {
  SKIP: { key: 0, text: 'Skip' },
  NEXT: { key: 1, text: 'Next' },
  DONE: { key: 2, text: 'Done' },
  SUBMIT: { key: 3, text: 'Submit' },
} as const;
