import { storedText } from '@/foundation/html/storedText';
import { isUnsent } from '@/foundation/outbox';
import type { Act, Maybe, StudentProfile } from '@/foundation/records';
import { studentClassworkRef } from '@/foundation/refs/classRefs';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import { schoolworkExamsRef } from '@/foundation/refs/examRefs';
import { testerSetsRef } from '@/foundation/refs/testingRefs';
import { strings } from '@/foundation/translator';
import type { ShowAlert } from '@/platform/alerts';
import { cloud } from '@/platform/cloud';
import { documentIn } from '@/platform/cloud/values';
import type { PickedFile } from '@/platform/pickers';
import { shareToFiles, shareToMessage } from '@/services/share';
import { isSameTry } from './handIn';
import type { OutboxStore } from '../outbox/OutboxStore';
import type { Given } from './givenAnswers';
import type { GivenFiles } from './givenFiles';

// An answer may wait on a device until its work was handed in on another one. By then it may be graded.

type Markers = Pick<StudentProfile, 'classwork' | 'placementTest'>;
type GivenAct = Act<Given | GivenFiles, PickedFile>;

/** The collection below which all answers to a work or a test are stored. */
const workOf = ({ place }: Act) => place.split('/').slice(0, 3).join('/');

async function isGraded(studentKey: string, { classwork }: Markers): Promise<boolean> {
  if (!classwork) return false;
  const copy = documentIn(studentClassworkRef(studentKey, classwork.scheduleKey), classwork.classworkKey);
  return !!(await cloud.get(copy, 'server')).fields?.grade;
}

/**
 * Whether it is too late for an answer: the school says that its work is over. If only the time has run out, the answer
 * was given before that, since no device takes another one then. It belongs to the work until that is graded.
 */
export async function isWorkOver(act: GivenAct): Promise<boolean> {
  // The profile is watched, so it would be read as this device has heard of it last.
  await cloud.whenUpToDate();
  const { fields } = await cloud.get(documentIn(studentProfileRef(), act.uid), 'server');
  const isOfWork = ({ classwork, placementTest }: Markers) =>
    testerSetsRef(placementTest?.testingKey).collection === workOf(act) ||
    (schoolworkExamsRef(classwork?.classworkKey, act.uid).collection === workOf(act) &&
      isSameTry(classwork?.startDate, act.what.startDate));
  if (isOfWork(fields ?? {})) return false;
  const timedOut = fields?.timedOut?.find(isOfWork);
  return !timedOut || isGraded(act.uid, timedOut);
}

export const isOfSameWork = (act: GivenAct, other: Act) =>
  isUnsent(other) && workOf(other) === workOf(act) && isSameTry((other as GivenAct).what.startDate, act.what.startDate);

/** What the student has written, or the names of what was picked. */
function textIn({ what }: GivenAct): string {
  const given = 'answer' in what ? [what.answer].flat() : [];
  const texts = given.map((each) => {
    const { answer, text, answerText, name } = Object(each) as Readonly<Record<string, Maybe<string>>>;
    return answer ?? text ?? storedText(answerText || name);
  });
  return texts.filter(Boolean).join(', ');
}

/** Tells of all answers to the work that came too late, and hands the student what they have written and attached. */
export function tellLate(act: GivenAct, { acts }: OutboxStore): Parameters<ShowAlert> {
  const late = acts.filter((other) => other.id === act.id || isOfSameWork(act, other)) as readonly Act[];
  const texts = late.map((each) => textIn(each as GivenAct)).filter(Boolean);
  const files = late.flatMap((each) => (each as GivenAct).files);
  const title = strings('answersLate');
  if (!texts.length && !files.length) return [title];
  async function share() {
    if (texts.length) await shareToMessage(title, texts.join('\n\n'));
    for (const { uri, name } of files) await shareToFiles(uri, name);
  }
  return [
    title,
    [...texts, ...files.map(({ name }) => name)].join('\n\n'),
    [
      { text: strings('share'), onPress: share },
      { text: 'OK', style: 'cancel' },
    ],
  ];
}
