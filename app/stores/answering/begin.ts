import { logFailure } from '@/foundation/log';
import type { ActiveExam, Maybe } from '@/foundation/records';
import { studentProfileRef } from '@/foundation/refs/cloudRefs';
import type { Navigation } from '@/foundation/routes';
import { type Markers, runningExam } from '@/foundation/runningExam';
import { schoolTime } from '@/foundation/schoolTime';
import { strings } from '@/foundation/translator';
import { alert } from '@/platform/alerts';
import { cloud, failedWith, type Write } from '@/platform/cloud';
import { offline } from '@/platform/cloud/patience';
import { documentIn } from '@/platform/cloud/values';
import { noteExamStart } from '@/services/appStorage';
import { checkLine } from '@/services/line';
import { getServerTime } from '@/services/presence';
import { same } from '../base/actions';
import type { Stores } from '../registry';

/**
 * The result of a start:
 * - `started`
 * - `running`: another exam is running and has to be finished first. It is part of the result.
 * - `done`: this exam was started before, perhaps on another device
 * - `offline`: nothing was written, and nothing will be
 * - `unclear`: it was sent, but the school has not answered, so it may have started: see `openIfBegun`. `former` is the
 *   student's profile from before.
 * - `refused`
 * - `left`: the student has signed out meanwhile, so nobody has to be told
 */
export type Start =
  | { readonly state: 'started' | 'done' | 'offline' | 'refused' | 'left' }
  | { readonly state: 'running'; readonly exam: ActiveExam }
  | { readonly state: 'unclear'; readonly former: Maybe<Markers> };

/**
 * Starts an exam at the school, or not at all: a start that waits on the device would happen hours later, without the
 * student.
 */
export async function begin(
  { student }: Stores,
  studentKey: string,
  isDone: () => Promise<boolean>,
  writes: (now: Date) => readonly Write[],
): Promise<Start> {
  const isSame = same(() => student.uid);
  let start: Start = { state: 'offline' };
  let former: Maybe<Markers>;
  const clock = getServerTime(studentKey);
  try {
    // If this stalls on its way, the student may start on another device. Then it must not begin again.
    await cloud.change(documentIn(studentProfileRef(), studentKey), async (profile) => {
      if ((await clock).status === 'offline' || !isSame()) return offline();
      // An earlier start that stalled has arrived by now, or never will.
      student.watchers.release('start');
      former = profile;
      const exam = runningExam(profile ?? {}, schoolTime());
      start = exam ? { state: 'running', exam } : { state: (await isDone()) ? 'done' : 'started' };
      if (start.state !== 'started') return [];
      await noteExamStart();
      return writes(schoolTime());
    });
  } catch (error) {
    logFailure('start of an exam', error);
    if (failedWith('offline', error)) {
      checkLine();
      start = start.state === 'started' ? { state: 'unclear', former } : { state: 'offline' };
    } else start = { state: 'refused' };
  }
  return isSame() ? start : { state: 'left' };
}

/** Tells a student that an exam may have begun, and opens it as soon as the school says that it has. */
export function openIfBegun({ student }: Stores, former: Maybe<Markers>, navigation: Navigation) {
  alert(strings('noConnection'), strings('examMayHaveBegun'));
  student.openWhenBegun(former, navigation, true);
}
