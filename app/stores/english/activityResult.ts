import type { ActivityResult, Picked } from '@/foundation/records';
import { strings } from '@/foundation/translator';
import type { DocumentRef } from '@/platform/cloud';
import { failureText } from '../base/failureText';
import { joinResults, type Own } from './results';
import type { Kind } from '../outbox/kind';

interface Written {
  readonly result: ActivityResult;
  readonly ref: DocumentRef<ActivityResult>;
  /** Set for exercises that are answered item by item. */
  readonly own?: Own;
}

/** All answers that a student has given in an English exercise so far. */
export const activityResult: Kind<Written, Picked, ActivityResult> = {
  name: 'exercise',
  refusal: (_act, error) => [
    'Access Denied',
    `Try to check connection or internet and submit again! Error: ${failureText(error)}`,
  ],
  title: ({ what }) => what.result.activityTypeName ?? strings('exercise'),
  changes: ({ what }) => what.ref,
  async writes({ what: { result, ref, own } }, _isFirst, stored) {
    if (stored && own) return [{ set: ref, fields: joinResults(stored, result, own) }];
    return stored && stored.endDate >= result.endDate ? [] : [{ set: ref, fields: result }];
  },
};
