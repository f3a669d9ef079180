import { answerFiles } from './answerFiles';
import { answers } from './answers';
import { examAnswers } from './examAnswers';
import { ExamStore } from './ExamStore';
import { handingIn } from './handingIn';
import { opening } from './opening';
import { papers } from './papers';
import { runner } from './runner';
import { schoolExams } from './schoolExams';
import { starting } from './starting';

const capabilities = {
  ...answerFiles,
  ...answers,
  ...examAnswers,
  ...handingIn,
  ...opening,
  ...papers,
  ...runner,
  ...schoolExams,
  ...starting,
};
type Capabilities = typeof capabilities;

declare module './ExamStore' {
  interface ExamStore extends Capabilities {}
}

Object.assign(ExamStore.prototype, capabilities);

export { ExamStore };
