import type { ComponentType } from 'react';
import type { ExerciseRoute } from '@/foundation/englishExercises';
import { screen } from './screen';

/** A screen from a file that exports several. */
const from = <Name extends string>(load: () => Promise<Record<Name, ComponentType>>, name: Name) =>
  screen(async () => ({ default: (await load())[name] }));

const choices = () => import('@/screens/english/exercises/choices');
const typing = () => import('@/screens/english/exercises/typing');
const completion = () => import('@/screens/english/exercises/completion');
const speaking = () => import('@/screens/english/exercises/speaking');
const reading = () => import('@/screens/english/exercises/reading');
const boards = () => import('@/screens/english/exercises/boards');

/** The page of each kind of exercise and skill. */
export const exerciseScreens: Readonly<Record<ExerciseRoute, ComponentType>> = {
  conversation_speaking: screen(() => import('@/screens/english/exercises/ConversationScreen')),
  key_vocabulary_vocabulary: screen(() => import('@/screens/english/exercises/KeyVocabularyScreen')),
  word_pronunciation_speaking: from(speaking, 'WordPronunciationScreen'),
  sentence_pronunciation_speaking: from(speaking, 'SentencePronunciationScreen'),
  grammar_grammar: from(reading, 'GrammarActivityScreen'),
  sentence_completion_grammar: from(completion, 'SentenceCompletionGrammarScreen'),
  sentence_completion_listening: from(completion, 'SentenceCompletionListeningScreen'),
  sentence_completion_reading: from(completion, 'SentenceCompletionReadingScreen'),
  multiple_choice_reading: from(choices, 'MultipleChoiceReadingScreen'),
  multiple_choice_grammar: from(choices, 'MultipleChoiceGrammarScreen'),
  multiple_choice_listening: from(choices, 'MultipleChoiceListeningScreen'),
  rewording_grammar: from(typing, 'RewordingScreen'),
  sentece_structure_grammar: from(choices, 'MultipleChoiceGrammarScreen'),
  matching_exercise_reading: from(boards, 'MatchingReadingScreen'),
  matching_exercise_listening: from(boards, 'MatchingListeningScreen'),
  picture_description_vocabulary: from(choices, 'PictureDescriptionScreen'),
  short_story_reading: from(reading, 'ShortStoryScreen'),
  tongue_twister_speaking: from(speaking, 'TongueTwisterScreen'),
  dictation_listening: from(typing, 'DictationScreen'),
  hangman_vocabulary: screen(() => import('@/screens/english/exercises/HangmanScreen')),
  common_mistakes_vocabulary: from(choices, 'CommonMistakesScreen'),
  word_class_vocabulary: from(boards, 'WordClassVocabularyScreen'),
  word_class_grammar: from(boards, 'WordClassGrammarScreen'),
  interesting_article_reading: from(reading, 'ShortStoryScreen'),
};
