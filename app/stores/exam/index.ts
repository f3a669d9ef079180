// An exam's way: `starting` opens its page, and begins it at the school with a `copy` of its questions. `opening` shows that
// copy, and `runner` leads through it. `answers` and `answerFiles` save what is given there. `handingIn` ends it.
// `schoolExams` are taken on the exam site. What placement tests need too is in `../answering`.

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
