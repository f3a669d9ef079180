import { makeAutoObservable } from 'mobx';
import { logFailure } from '@/foundation/log';
import type { ClassMaterial, SelectedClass } from '@/foundation/records';
import { classMaterialRef, classScheduleRef } from '@/foundation/refs/classRefs';
import { createId } from '@/foundation/refs/cloudRefs';
import { cloud, type DocumentRef } from '@/platform/cloud';
import { collectionIn, documentIn, SERVER_TIME } from '@/platform/cloud/values';

/** Adds an entry below the document that was opened. */
export const note = (opened: DocumentRef<unknown>, fields: object, what: string) => {
  const key = createId();
  cloud
    .write({ set: documentIn(collectionIn(opened, 'audit_trail'), key), fields: { key, ...fields } })
    .catch((error) => logFailure(what, error));
};

/** Records who opened which class and lesson, for the school. The app never reads these records. */
export class AuditStore {
  // No page reads this
  loading = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  auditLogStudentClickSchedule(
    studentAccount = true,
    createdBy: string | null,
    { key: classKey, term }: SelectedClass,
  ) {
    const entry = { classKey, termKey: term?.key, createdDate: SERVER_TIME, createdBy, studentAccount };
    note(classScheduleRef(term?.key, classKey), entry, 'e user audit log Schedule');
  }

  auditLogStudentClickLesson(studentAccount = true, createdBy: string | null, lesson: ClassMaterial) {
    const { key, classKey, termKey } = lesson;
    const entry = { classKey, termKey, createdDate: SERVER_TIME, createdBy, studentAccount };
    note(documentIn(classMaterialRef(termKey, classKey), key), entry, 'e user audit log Lesson');
  }
}
