import { ExamRunner } from './ExamRunner';
import { formulaLook } from './looks';

/** A running work with formulas, whose questions are lists of segments. */
export default function ExamHomeworkNewScreen() {
  return <ExamRunner look={formulaLook} />;
}
