import type { PictureFile } from '@/foundation/images';
import type { Maybe } from '@/foundation/records';
import { Picture } from '@/ui/Picture';

const pictures = new Map<Maybe<string>, PictureFile>([
  ['conversation', require('@/modules/pictures/english/conversation.svg')],
  ['word_pronunciation', require('@/modules/pictures/english/word_pronunciation.svg')],
  ['key_vocabulary', require('@/modules/pictures/english/key_vocabulary.svg')],
  ['sentence_pronunciation', require('@/modules/pictures/english/sentence_pronunciation.svg')],
  ['grammar', require('@/modules/pictures/english/grammar.svg')],
  ['sentence_completion', require('@/modules/pictures/english/sentence_completion.svg')],
  ['multiple_choice', require('@/modules/pictures/english/multiple_choice.svg')],
  ['common_mistakes', require('@/modules/pictures/english/common_mistakes.svg')],
  ['rewording', require('@/modules/pictures/english/rewording.svg')],
  ['matching_exercise', require('@/modules/pictures/english/matching_exercise.svg')],
  ['word_class', require('@/modules/pictures/english/word_class.svg')],
  ['picture_description', require('@/modules/pictures/english/picture_description.svg')],
  ['hangman', require('@/modules/pictures/english/hangman.svg')],
  ['sentece_structure', require('@/modules/pictures/english/sentece_structure.svg')], // This is how the school stores it
  ['dictation', require('@/modules/pictures/english/dictation.svg')],
  ['short_story', require('@/modules/pictures/english/short_story.svg')],
  ['interesting_article', require('@/modules/pictures/english/interesting_article.svg')],
  ['tongue_twister', require('@/modules/pictures/english/tongue_twister.svg')],
]);

/** The picture for a kind of exercise, as large as its parent. Null for an unknown kind. */
export function activityTypeIcon(key: Maybe<string>) {
  const picture = pictures.get(key);
  return picture ? <Picture source={picture} width="100%" height="100%" /> : null;
}
