import type { RouteName, To } from '@/foundation/routes';
import { fromText } from '@/platform/cloud/text';
import { say } from '@/platform/speech/say';
import { settings } from '@/settings';
import type { Stores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';

/** The store comes with the pages of videos. */
async function keepVideo(key: string) {
  const videos = await import('@/stores/VideoStore');
  await videos.keepVideo(key);
}

/** The way into the English course is needed by nobody else. */
async function openCourse(stores: Stores, unit: object) {
  const course = await import('./openCourse');
  await course.openCourse(stores, unit);
}

/**
 * Lets tests and demos on the sample school open a page that has no way to it yet: `window.app.open('PROFILE')`.
 * Its parameters are written like stored values, `{"$time": …}` for a date. Two pages of the English course take what
 * they list: `{ lesson: 'lesson_4' }` and `{ skill: 'grammar' }`. `window.app.keepVideo('video_first_letters')` keeps the
 * file of a video on the device. `window.app.say(['hello world', 'yellow world'])` speaks into the open microphone what may
 * have been said, with `'partial'` as a part of the rest.
 */
export function openFromOutside(stores: Stores) {
  if (settings.firebase || typeof window === 'undefined') return;
  const open = (route: RouteName, params?: object) => {
    const plain = params && fromText(JSON.stringify(params));
    if (plain && (route === 'MODULE_BY_LESSON' || route === 'LIST_ACTIVITIES_BY_SKILL')) {
      return openCourse(stores, plain);
    }
    rootNavigation.navigate(...([route, plain] as To));
  };
  Object.assign(window, { app: { open, keepVideo, say } });
}
