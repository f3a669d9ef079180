import { logFailure } from '@/foundation/log';
import type { AcademicTerm, Maybe, ProgramAcademic } from '@/foundation/records';
import { configRef } from '@/foundation/refs/cloudRefs';
import { same } from '../actions';
import { readDocument, whenKnown } from '../reads';
import type { StudentStore } from './StudentStore';

/** Other programmes run by the term. */
const isYearly = (program: Maybe<ProgramAcademic>) => program?.program?.programOption?.key === 1;

/** The school's current year and term, and those of the programme that a student looks at. */
export const environment = {
  /** Read once. It stays unknown when the school can't be asked, and is empty when it has no such document. */
  async fetchConfig(this: StudentStore) {
    try {
      this.config ??= (await readDocument(configRef())) ?? {};
    } catch (error) {
      logFailure('current term', error);
    }
  },

  /** After a start without a connection, as soon as there is one. */
  async learnPeriods(this: StudentStore) {
    const isSame = same(() => this.uid);
    const config = await whenKnown(() => readDocument(configRef()), isSame);
    if (!isSame()) return;
    this.config ??= config;
    this.fillPeriods();
  },

  /** What no programme has settled is as the school has it now. */
  fillPeriods(this: StudentStore) {
    const { term = null, year = null } = this.config ?? {};
    this.academicTerm ??= term;
    this.academicYear ??= year;
    this.term ??= this.periodOf(this.programAcademic);
  },

  periodOf(this: StudentStore, program: Maybe<ProgramAcademic>): AcademicTerm | null {
    return isYearly(program) ? this.academicYear : this.academicTerm;
  },

  /** A student with several programmes looks at one of them: its year or term heads every class path. */
  useProgram(this: StudentStore, program: ProgramAcademic | null, period: AcademicTerm | null) {
    this.programAcademic = program;
    if (isYearly(program)) this.academicYear = period;
    else this.academicTerm = period;
    this.term = period;
  },
};
