import { orderByAsc } from '@/foundation/commonUtils';
import type { BatchClassworkResult, ClassSchedule, StudentCheckIn } from '@/foundation/records';
import { classworkRef } from '@/foundation/refs/classRefs';
import { termRef } from '@/foundation/refs/cloudRefs';
import { collectionIn, documentIn, documentRef } from '@/platform/cloud/values';
import { loading } from '../base/actions';
import { checkedInDuring } from '../records/checkInMonth';
import { gradeRecords } from '../records/gradeRecords';
import type { ParentStore } from './ParentStore';
import { readDocument, readList } from '../base/reads';

/** The school's records of the child that the parent has selected. */
export const childRecords = {
  ...gradeRecords,

  /** The classwork of a class, the oldest first. */
  fetchExercises(this: ParentStore, schedule: ClassSchedule) {
    return loading(this, 'loadingGetExercises', async (isCurrent) => {
      this.selectedSchedule = schedule;
      this.exercises = [];
      const works = await readList(classworkRef(this.term?.key, schedule.key));
      if (isCurrent()) this.exercises = orderByAsc(works, 'page_key');
    });
  },

  async fetchExerciseResult(this: ParentStore, classworkKey: string, done: (result?: BatchClassworkResult) => void) {
    const { childAccount, selectedSchedule } = this;
    const path = ['students', childAccount?.key, 'batches', selectedSchedule?.batch?.key, 'classwork', classworkKey];
    done((await readDocument(documentRef<BatchClassworkResult>(...path))) ?? undefined);
  },

  fetchAttendanceCount(this: ParentStore, month: string | number) {
    return loading(this, 'loadingAttendanceCount', async (isCurrent) => {
      this.totalAttendance = null;
      const found = await readList({
        ...collectionIn<StudentCheckIn>(documentIn(termRef(), this.term?.key), 'student_attendance'),
        where: [['studentKey', '==', this.childAccount?.key ?? ''], ...checkedInDuring(month)],
      });
      if (isCurrent()) this.totalAttendance = found;
    });
  },
};
