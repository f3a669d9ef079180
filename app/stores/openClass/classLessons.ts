import { pushStringArray, removeStingArray } from '@/foundation/commonUtils';
import type { ClassMaterial, Maybe } from '@/foundation/records';
import { classMaterialRef } from '@/foundation/refs/classRefs';
import { LESSON_TYPE } from '@/foundation/tables/lessonTables';
import { arrayRemove, arrayUnion, documentIn } from '@/platform/cloud/values';
import type { ClassStore } from './classStore';
import { tryToWrite } from '../base/tryToWrite';

// What students and lecturers do alike with the lessons of an open class.

export const materialsOf = ({ selectedClass }: ClassStore) =>
  classMaterialRef(selectedClass.term?.key, selectedClass.key);

/** Types of files that open as books. */
const BOOKS: readonly Maybe<string>[] = [
  LESSON_TYPE.reading.key,
  LESSON_TYPE.audio_reading.key,
  LESSON_TYPE.audio_pdf.key,
  LESSON_TYPE.pdf.key,
];

export const opensAsBook = ({ lesson }: ClassMaterial) => BOOKS.includes(lesson?.lessonType?.key);

/** Makes the lesson the open one. Nothing of the former one may show. */
export function selectTopic(store: ClassStore, material: ClassMaterial) {
  store.loading = true;
  store.ofClass.release('lesson comments');
  store.selectedTopic = material;
  store.likeTopicData = material.likeData ?? [];
  store.topicComments = [];
  store.sectionLesson = [];
}

/**
 * Likes the lesson, or takes the like back. The server changes the list, since others may do so at the same moment.
 * `onChange` gets the likes before they are written.
 */
export async function toggleLike(
  store: ClassStore,
  key = store.selectedTopic?.key,
  onChange?: (key: string, likeData: readonly string[]) => void,
) {
  const { uid, likeTopicData } = store;
  if (!uid || !key) return;
  const isLiked = likeTopicData.includes(uid);
  store.likeTopicData = (isLiked ? removeStingArray : pushStringArray)(likeTopicData, uid);
  onChange?.(key, store.likeTopicData);
  await tryToWrite('like', {
    update: documentIn(materialsOf(store), key),
    fields: { likeData: isLiked ? arrayRemove(uid) : arrayUnion(uid) },
  });
}
