/*
 * Builds the paths for what belongs to a class: materials, groups, classwork, students and
 * discussions. Most of them start at `scheduleRef`, the document of one class within a term, and
 * alternate between `collectionIn` and `documentIn` to go deeper. A student's own work hangs below
 * the student's profile instead and needs no term. Nothing is read here; each function only
 * returns a reference, a query or a path.
 */
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import type {
  ClassGroup,
  ClassMaterial,
  ClassMeetingLink,
  ClassStudent,
  ClassworkAssignment,
  DiscussionComment,
  DiscussionFile,
  DiscussionPost,
  LessonChapter,
  LessonComment,
  LessonLike,
  StudentClasswork,
} from '../records';
import { type Key, levelRef, scheduleRef, studentProfileRef, teacherProfileRef } from './cloudRefs';

export { termRef } from './cloudRefs';
export const englishBatchRef = levelRef;
/**
 * A plain text path, below the same `status` that `onlineRef` returns. A missing uid leaves
 * `status/`, not `status/undefined`.
 */
export const userStatusRef = (uid: Key) => `status/${uid ?? ''}`;

export const classScheduleRef = scheduleRef;

export const classMaterialRef = (term: Key, schedule: Key) =>
  collectionIn<ClassMaterial>(scheduleRef(term, schedule), 'materials');
/**
 * Goes through one material of `classMaterialRef`: term `term_1`, class `math_8a` and material
 * `m1` give `academic_year/term_1/schedules/math_8a/materials/m1/comments`.
 */
export const classMaterialCommentRef = (term: Key, schedule: Key, material: Key) =>
  collectionIn<LessonComment>(documentIn(classMaterialRef(term, schedule), material), 'comments');
/** One document for each person who likes the lesson. */
export const likeLessonRef = (term: Key, schedule: Key, material: Key) =>
  collectionIn<LessonLike>(documentIn(classMaterialRef(term, schedule), material), 'liked');

export const classGroupsRef = (term: Key, schedule: Key) =>
  collectionIn<ClassGroup>(scheduleRef(term, schedule), 'groups');
export const classworkRef = (term: Key, schedule: Key) =>
  collectionIn<ClassworkAssignment>(scheduleRef(term, schedule), 'classwork');

export const classStudentsRef = (term: Key, schedule: Key) =>
  collectionIn<ClassStudent>(scheduleRef(term, schedule), 'students');

/** Everything that a student did in a class. */
export const studentWorkRef = (student: Key, schedule: Key) =>
  documentIn(collectionIn(documentIn(studentProfileRef(), student), 'student_work'), schedule);
/** The student's own copy of each classwork that they handed in or started. */
export const studentClassworkRef = (student: Key, schedule: Key) =>
  collectionIn<StudentClasswork>(studentWorkRef(student, schedule), 'classwork');

export const discussionRef = (term: Key, schedule: Key) =>
  collectionIn<DiscussionPost>(scheduleRef(term, schedule), 'discussion');
/**
 * Files and comments are collections of the single post, so both need its key besides those of the
 * term and the class.
 */
export const discussionFilesRef = (term: Key, schedule: Key, post: Key) =>
  collectionIn<DiscussionFile>(documentIn(discussionRef(term, schedule), post), 'files');
export const discussionCommentsRef = (term: Key, schedule: Key, post: Key) =>
  collectionIn<DiscussionComment>(documentIn(discussionRef(term, schedule), post), 'comments');

/** Stored under `academics_year`, while everything else of a class is under `academic_year`. */
export const VideoConferenceLinkRef = (term: Key, schedule: Key) =>
  documentRef<ClassMeetingLink>('academics_year', term, 'schedules', schedule, 'link_zoom', schedule);

/**
 * Takes just the collection's name from `teacherProfileRef`, since `documentRef` wants the path in
 * pieces: `instructors/{instructor}/courses/{course}/group_lessons/{group}`.
 */
export const sectionLessonRef = (instructor: Key, course: Key, group: Key) =>
  documentRef<LessonChapter>(teacherProfileRef().collection, instructor, 'courses', course, 'group_lessons', group);
