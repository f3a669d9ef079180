import { ExamRunner } from './ExamRunner';
import { formulaLook } from './looks';

/** A work whose questions are made of texts and formulas. */
export default function ExamHomeworkNewScreen() {
  return <ExamRunner look={formulaLook} />;
}
