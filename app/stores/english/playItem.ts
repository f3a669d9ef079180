import { recordingName } from '@/foundation/englishExercises';
import type { ActivityItem, Maybe, ResourceActivity } from '@/foundation/records';
import { alert } from '@/platform/alerts';
import { playRecording } from '@/services/playRecording';

/**
 * Plays the recording of an item, and tells the student if it can't be loaded. Returns a function that stops it.
 * `isHeard` is false if the recording is missing, or if the browser did not let it start by itself.
 */
export const playItem = (
  activity: Maybe<ResourceActivity>,
  item: ActivityItem,
  onEnd: (isHeard: boolean, isMissing: boolean) => void,
) =>
  playRecording(item.soundDownloadURL ?? '', recordingName(activity, item), {
    onEnd(how) {
      const isMissing = how === 'missing';
      if (isMissing) alert('Access Denied', 'File not found.');
      onEnd(!isMissing && how !== 'refused', isMissing);
    },
  });
