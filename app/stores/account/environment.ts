import { logFailure } from '@/foundation/log';
import type { AcademicTerm, Maybe, ProgramAcademic } from '@/foundation/records';
import { configRef } from '@/foundation/refs/cloudRefs';
import { same } from '../base/actions';
import { readDocument, retryWhenOnline } from '../base/reads';
import type { StudentStore } from '../student/StudentStore';

/** All other programmes run by the term. */
const isYearly = (program: Maybe<ProgramAcademic>) => program?.program?.programOption?.key === 1;

/** The school's current year and term, and those of the student's programme. */
export const environment = {
  /**
   * Read only once. `config` stays null when the school can't be reached, and is empty when there is no such document.
   */
  async fetchConfig(this: StudentStore) {
    try {
      this.config ??= (await readDocument(configRef())) ?? {};
    } catch (error) {
      logFailure('current term', error);
    }
  },

  /** For a start without a connection: reads them as soon as there is one. */
  async learnPeriods(this: StudentStore) {
    const isSame = same(() => this.uid);
    const config = await retryWhenOnline(() => readDocument(configRef()), isSame);
    if (!isSame()) return;
    this.config ??= config;
    this.fillPeriods();
  },

  /** Uses the school's current year and term where the programme has not set its own. */
  fillPeriods(this: StudentStore) {
    const { term = null, year = null } = this.config ?? {};
    this.academicTerm ??= term;
    this.academicYear ??= year;
    this.term ??= this.periodOf(this.programAcademic);
  },

  periodOf(this: StudentStore, program: Maybe<ProgramAcademic>): AcademicTerm | null {
    return isYearly(program) ? this.academicYear : this.academicTerm;
  },

  /** Selects one of a student's programmes. The paths of its classes begin with the key of its year or term. */
  useProgram(this: StudentStore, program: ProgramAcademic | null, period: AcademicTerm | null) {
    this.programAcademic = program;
    if (isYearly(program)) this.academicYear = period;
    else this.academicTerm = period;
    this.term = period;
  },
};
