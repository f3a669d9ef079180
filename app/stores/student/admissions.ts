import { orderByAsc, pushToObject } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { Admission, BatchClassworkResult, ClassSchedule, Maybe } from '@/foundation/records';
import { classworkRef } from '@/foundation/refs/classRefs';
import {
  admissionCampusRef,
  admissionRef,
  studentAdmissionByKeyRef,
  studentProfileRef,
} from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { documentRef, documentIn } from '@/platform/cloud/values';
import { latest, loading, same } from '../actions';
import { readDocument, readList, readLists, whenKnown } from '../reads';
import type { StudentStore } from './StudentStore';

export const admissions = {
  async fetchStudentAdmission(this: StudentStore, studentKey: string) {
    this.StudentAdmissions = [];
    const isLatest = latest(this, 'admissions');
    const found = await readList(studentAdmissionByKeyRef(studentKey)).catch((error) =>
      logFailure('admissions', error),
    );
    if (found && isLatest()) this.StudentAdmissions = found;
  },

  async fetchStudentAdmissionByCurrentYear(this: StudentStore, studentKey: string) {
    this.StudentAdmissions = [];
    const isLatest = latest(this, 'admissions');
    const { academicYear, academicTerm } = this;
    if (!academicYear || !academicTerm) return;
    const periods = [academicYear, academicTerm].filter(({ key }) => key);
    const found = await readLists(
      periods.map(({ key }) => ({ ...admissionRef(studentKey), where: [['academicYearKey', '==', key]] as const })),
    ).catch((error) => logFailure('admissions', error));
    if (found && isLatest()) this.StudentAdmissions = found;
  },

  async fetchCurrentAdmission(this: StudentStore, studentKey: string, admissionKey: Maybe<string>) {
    this.StudentCurrentAdmission = null;
    const isLatest = latest(this, 'transcript admission');
    const found = await cloud
      .get(documentIn(admissionRef(studentKey), admissionKey))
      .catch((error) => logFailure('admission', error));
    if (found && isLatest()) this.StudentCurrentAdmission = pushToObject(found);
  },

  async fetchStudentCurrentAdmission(
    this: StudentStore,
    admissionKey: Maybe<string>,
    done?: (admission: Admission | null) => void,
  ) {
    const isLatest = latest(this, 'admission');
    try {
      const admission = await whenKnown(() => readDocument(admissionCampusRef(admissionKey)), isLatest);
      if (!isLatest()) return;
      this.currentAdmission = admission;
      done?.(admission);
    } catch (error) {
      logFailure('admission', error);
    }
  },

  /** The homework of a class, oldest first. */
  fetchExercises(this: StudentStore, schedule: ClassSchedule) {
    return loading(this, 'loadingGetExercises', async (isCurrent) => {
      this.selectClass(schedule);
      const works = await readList(classworkRef(this.term?.key, schedule.key));
      if (isCurrent()) this.exercises = orderByAsc(works, 'page_key');
    }).catch((error) => logFailure('homework', error));
  },

  async fetchExerciseResult(this: StudentStore, classworkKey: string, done: (result?: BatchClassworkResult) => void) {
    const { uid, selectedClass } = this;
    const path = ['students', uid, 'batches', selectedClass.batch?.key, 'classwork', classworkKey];
    const found = await cloud
      .get(documentRef<BatchClassworkResult>(...path))
      .catch((error) => logFailure('homework', error));
    if (found) done(found.fields ?? undefined);
  },

  /** Whether a placement test is running. */
  async fetchStudent(this: StudentStore) {
    const isSame = same(() => this.uid);
    const key = this.uid || this.testingAccount?.student?.key;
    const found = await cloud
      .get(documentIn(studentProfileRef(), key))
      .catch((error) => logFailure('placement test', error));
    if (found && isSame()) this.placementTest = found.fields?.placementTest ?? null;
  },
};
