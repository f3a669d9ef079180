import type { Picked, StudentProfile } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolworkExamsRef } from '@/foundation/refs/examRefs';
import { documentIn } from '@/platform/cloud/values';
import { handIn, isSameTry, type Wish, wishes, withoutMarker } from '../answering/handIn';
import type { Kind } from '../outbox/kind';
import type { ExamStore } from './ExamStore';

/** The wish to hand in an exam or a homework. Its place is the key of the work. */
export const examHandIn: Kind<Wish, Picked, StudentProfile> = {
  ...wishes<Wish>('tellTeacher', ({ uid, place }, other) =>
    other.place.startsWith(`${schoolworkExamsRef(place, uid).collection}/`),
  ),
  isPageOpen: ({ exam }) => !!exam.dataExamAndType,
  changes: ({ uid }) => documentIn(studentProfileRef(), uid),
  // The marker may be gone already, or belong to another work by now, or to another try.
  writes: async ({ uid, place, what }, _isFirst, student) =>
    student?.classwork?.classworkKey === place && isSameTry(student.classwork.startDate, what.startDate)
      ? [{ update: documentIn(studentProfileRef(), uid), fields: withoutMarker('classwork', what, student) }]
      : [],
};

export const handingIn = {
  /** Hands in the running work. The result is shown as soon as the marker is gone from the student's profile. */
  async updateExam(this: ExamStore, isTimeUp = false): Promise<void> {
    const { classworkKey = '', data } = this.dataExamAndType ?? {};
    const what = { title: data?.name ?? '', startDate: this.begunAt, isTimeUp };
    void this.saveTypedAnswers();
    await handIn(this.stores.outbox, 'examHandIn', classworkKey, what);
  },
};
