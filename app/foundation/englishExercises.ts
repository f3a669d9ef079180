import type { Keyed, Maybe } from './records';

/** The pages of English exercises, each named by the kind of an activity and its skill, as the school stores them. */
export const exerciseRoutes = [
  'conversation_speaking',
  'key_vocabulary_vocabulary',
  'word_pronunciation_speaking',
  'sentence_pronunciation_speaking',
  'grammar_grammar',
  'sentence_completion_grammar',
  'sentence_completion_listening',
  'sentence_completion_reading',
  'multiple_choice_reading',
  'multiple_choice_grammar',
  'multiple_choice_listening',
  'rewording_grammar',
  'sentece_structure_grammar',
  'matching_exercise_reading',
  'matching_exercise_listening',
  'picture_description_vocabulary',
  'short_story_reading',
  'tongue_twister_speaking',
  'dictation_listening',
  'hangman_vocabulary',
  'common_mistakes_vocabulary',
  'word_class_vocabulary',
  'word_class_grammar',
  'interesting_article_reading',
] as const;

export type ExerciseRoute = (typeof exerciseRoutes)[number];

/** The page for an activity. Undefined for kinds that the app does not know. */
export const exerciseRouteOf = (kind: Maybe<string>, skill: Maybe<string>): ExerciseRoute | undefined =>
  exerciseRoutes.find((route) => route === `${kind}_${skill}`);

/** The name under which a recording is kept on the device. Keys of items are unique only within their activity. */
export const recordingName = (activity: Maybe<Keyed>, item: Keyed) => `${activity?.key}_${item.key}`;
