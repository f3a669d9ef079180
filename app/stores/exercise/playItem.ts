import { recordingName } from '@/foundation/englishExercises';
import type { ActivityItem, Maybe, ResourceActivity } from '@/foundation/records';
import { alert } from '@/platform/alerts';
import { playRecording } from '@/services/playRecording';

/**
 * Plays the recording of an item, and says so when it is gone. Gives what silences it. `isHeard`: it came to its end, or
 * broke off; not when it was gone, nor when the browser did not let it begin by itself.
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
