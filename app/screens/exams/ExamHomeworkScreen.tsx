import { ExamRunner } from './ExamRunner';
import { textLook } from './looks';

/** A work whose questions are written in plain words. */
export default function ExamHomeworkScreen() {
  return <ExamRunner look={textLook} />;
}
