import type { ClassMaterial, Maybe } from '@/foundation/records';
import { classMaterialRef } from '@/foundation/refs/classRefs';
import { LESSON_TYPE } from '@/foundation/tables/lessonTables';
import type { ClassStore } from './classStore';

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
