import { ExamRunner } from './ExamRunner';
import { textLook } from './looks';

/** A running work whose questions are plain texts. */
export default function ExamHomeworkScreen() {
  return <ExamRunner look={textLook} />;
}
