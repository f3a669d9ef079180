import { orderByDesc, pushToArray } from '@/foundation/commonUtils';
import { logFailure } from '@/foundation/log';
import type { AcademicTerm } from '@/foundation/records';
import { onlineTermRef } from '@/foundation/refs/cloudRefs';
import { cloud } from '@/platform/cloud';
import { loading } from '../actions';
import type { StudentStore } from './StudentStore';

/** By `termType.key`. */
const TERM_TYPES = [
  { key: 1, title: 'Year Base' },
  { key: 2, title: 'Term Base' },
];

export const terms = {
  /** The school's open years and terms, latest first. */
  fetchOnlineTerm(this: StudentStore) {
    return loading(this, 'loadingAllTermAsSection', async (isCurrent) => {
      const open = orderByDesc(pushToArray(await cloud.find(onlineTermRef())), 'startDateKey');
      if (!isCurrent()) return;
      this.allTermAsSection = TERM_TYPES.map(({ key, title }) => ({
        title,
        data: open.filter(({ termType }) => termType?.key === key),
      }));
    }).catch((error) => logFailure('terms', error));
  },

  fetchSelectTerm(this: StudentStore, term: AcademicTerm, done?: () => void) {
    this.schedules = [];
    this.englishSchedules = [];
    if (!TERM_TYPES.some(({ key }) => key === term.termType?.key)) return;
    this.term = term;
    done?.();
  },
};
