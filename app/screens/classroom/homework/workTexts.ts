import type { Maybe } from '@/foundation/records';
import type { TextKey } from '@/foundation/translator';

/** "1.5 point", "2 points" */
export function gradeText(grade?: Maybe<number>): string {
  const points = Number(Number(grade ?? 0).toFixed(2));
  return `${points} point${points >= 2 ? 's' : ''}`;
}

interface State {
  readonly submitted: boolean;
  readonly notSentYet?: boolean;
  readonly graded: boolean;
  readonly expired: boolean;
}

export const statusOf = ({ submitted, notSentYet, expired }: State): TextKey =>
  notSentYet ? 'notSentYet' : submitted ? 'submitted' : expired ? 'expired' : 'assigned';

/** A hint about what the student can still do. */
export function adviceFor({ submitted, notSentYet, graded, expired }: State): TextKey | null {
  if (notSentYet) return 'sentWithLine';
  if (submitted && graded) return 'youCannotResubmitItBecause';
  if (submitted) return expired ? null : 'youCanResubmitYourWorkUntilTheDeadline';
  return expired ? 'youCannotSubmitYourWorkAnymore' : 'youMustSubmitYourWorkBeforeTheDeadline';
}
