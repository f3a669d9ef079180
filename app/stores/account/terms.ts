import { orderByDesc } from '@/foundation/commonUtils';
import type { AcademicTerm } from '@/foundation/records';
import { onlineTermRef } from '@/foundation/refs/cloudRefs';
import { loading } from '../base/actions';
import { readList } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

/** The kinds of terms, by `termType.key`. */
const TERM_TYPES = [
  { key: 1, title: 'Year Base' },
  { key: 2, title: 'Term Base' },
];

export const terms = {
  /** The open years and terms of the school, the latest first. */
  fetchOnlineTerm(this: StudentStore) {
    return loading(this, 'loadingAllTermAsSection', async (isCurrent) => {
      const open = orderByDesc(await readList(onlineTermRef()), 'startDateKey');
      if (!isCurrent()) return;
      this.allTermAsSection = TERM_TYPES.map(({ key, title }) => ({
        title,
        data: open.filter(({ termType }) => termType?.key === key),
      }));
    });
  },

  fetchSelectTerm(this: StudentStore, term: AcademicTerm, done?: () => void) {
    this.schedules = [];
    this.todaySchedules = [];
    this.englishSchedules = [];
    if (!TERM_TYPES.some(({ key }) => key === term.termType?.key)) return;
    this.term = term;
    done?.();
  },
};
