import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import type { ExamContent, QuestionCopy, SectionCopy } from '../records';
import { type Key, school_exam_studentsRef, schoolworkFireRef } from './cloudRefs';

const nameOf = (...keys: readonly Key[]) => keys.map((key) => key ?? '').join('_');

/** A student's copy of a work: its content, its sections and its questions in one collection. */
export const schoolworkExamsRef = (classwork: Key, student: Key) =>
  collectionIn<ExamContent | SectionCopy | QuestionCopy>(
    documentIn(schoolworkFireRef(), nameOf(classwork, student)),
    'schoolwork_exams',
  );

export const examQuestionRef = ({ classworkKey, studentKey, key }: QuestionCopy) =>
  documentRef<QuestionCopy>(schoolworkExamsRef(classworkKey, studentKey).collection, key);

/** This document exists once the student has finished the subject. */
export const finishedSubjectRef = (student: Key, exam: Key, subjectSchedule: Key) =>
  documentIn(school_exam_studentsRef(), nameOf(student, exam, subjectSchedule));
