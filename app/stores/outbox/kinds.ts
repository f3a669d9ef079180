import { examAnswer } from '../exam/answers';
import { examFiles } from '../exam/answerFiles';
import { examHandIn } from '../exam/handingIn';
import { leave, withdrawal } from '../parent/leaveRequests';
import { activityResult } from '../english/activityResult';
import { contact } from '../lecturer/contact';
import { testAnswer, testFiles } from '../placementTest/testAnswer';
import { testHandIn } from '../placementTest/testHandIn';
import { checkInKind } from '../student/checkIn';
import { comment, lessonComment } from '../openClass/comment';
import { homework } from '../student/homework';
import { lessonAnswers } from '../student/lessonExercises';
import { message } from '../openClass/message';
import { post } from '../openClass/post';
import type { Kind } from './kind';

/**
 * Everything that is sent by the outbox. To add a kind, write it beside the action that sends it and give it a name
 * here. Devices store the name and the `what` of each act, and send them after an update: so the name must not change, and
 * later versions have to read each `what` that was ever stored.
 */
export const kinds = {
  activityResult,
  checkIn: checkInKind,
  comment,
  contact,
  examAnswer,
  examFiles,
  examHandIn,
  homework,
  leave,
  lessonAnswers,
  lessonComment,
  message,
  post,
  testAnswer,
  testFiles,
  testHandIn,
  withdrawal,
};

export type KindName = keyof typeof kinds;
export type ActOf<Name extends KindName> = Parameters<(typeof kinds)[Name]['writes']>[0];

export const kindOf = (name: string): Kind => kinds[name as KindName];
