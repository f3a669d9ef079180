import { orderByAsc } from '@/foundation/commonUtils';
import type { Admission, BatchClassworkResult, ClassSchedule, Maybe } from '@/foundation/records';
import { classworkRef } from '@/foundation/refs/classRefs';
import { admissionCampusRef, admissionRef, studentAdmissionByKeyRef } from '@/foundation/refs/cloudRefs';
import { documentRef, documentIn } from '@/platform/cloud/values';
import { latest, loading } from '../base/actions';
import { readDocument, readList, retryWhenOnline } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

export const admissions = {
  async fetchStudentAdmission(this: StudentStore, studentKey: string) {
    this.StudentAdmissions = [];
    const isLatest = latest(this, 'admissions');
    const found = await readList(studentAdmissionByKeyRef(studentKey));
    if (isLatest()) this.StudentAdmissions = found;
  },

  async fetchCurrentAdmission(this: StudentStore, studentKey: string, admissionKey: Maybe<string>) {
    this.StudentCurrentAdmission = null;
    const isLatest = latest(this, 'transcript admission');
    const found = await readDocument(documentIn(admissionRef(studentKey), admissionKey));
    if (isLatest()) this.StudentCurrentAdmission = found;
  },

  async fetchStudentCurrentAdmission(
    this: StudentStore,
    admissionKey: Maybe<string>,
    done?: (admission: Admission | null) => void,
  ) {
    const isLatest = latest(this, 'admission');
    const admission = await retryWhenOnline(() => readDocument(admissionCampusRef(admissionKey)), isLatest);
    if (!isLatest()) return;
    this.currentAdmission = admission;
    done?.(admission);
  },

  /** The classwork of a class, the oldest first. */
  fetchExercises(this: StudentStore, schedule: ClassSchedule) {
    return loading(this, 'loadingGetExercises', async (isCurrent) => {
      this.selectClass(schedule);
      const works = await readList(classworkRef(this.term?.key, schedule.key));
      if (isCurrent()) this.exercises = orderByAsc(works, 'page_key');
    });
  },

  async fetchExerciseResult(this: StudentStore, classworkKey: string, done: (result?: BatchClassworkResult) => void) {
    const { uid, selectedClass } = this;
    const path = ['students', uid, 'batches', selectedClass.batch?.key, 'classwork', classworkKey];
    done((await readDocument(documentRef<BatchClassworkResult>(...path))) ?? undefined);
  },
};
