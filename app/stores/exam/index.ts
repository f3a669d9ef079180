import { answerFiles } from './answerFiles';
import { answers } from './answers';
import { ExamStore } from './ExamStore';
import { handingIn } from './handingIn';
import { opening } from './opening';
import { runner } from './runner';
import { schoolExams } from './schoolExams';
import { starting } from './starting';

const capabilities = {
  ...answerFiles,
  ...answers,
  ...handingIn,
  ...opening,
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
