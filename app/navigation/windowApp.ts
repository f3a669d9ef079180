import type { RouteName, To } from '@/foundation/routes';
import { fromText } from '@/platform/cloud/text';
import { say } from '@/platform/speech/say';
import { settings } from '@/settings';
import type { Stores } from '@/stores';
import { rootNavigation } from '@/ui/navigation';

/** Imported here, since the video store is not part of the first script. */
async function keepVideo(key: string) {
  const videos = await import('@/stores/library/VideoStore');
  await videos.keepVideo(key);
}

/** Imported here, since the app itself never opens the course in this way. */
async function openCourse(stores: Stores, unit: object) {
  const course = await import('./openCourse');
  await course.openCourse(stores, unit);
}

/**
 * Defines `window.app` for tests and demos on the sample school. `open('PROFILE')` opens a page, also one that no
 * button leads to. Its parameters are written like stored values, `{"$time": …}` for a date. Two pages of the English
 * course are opened by what they list: `{ lesson: 'lesson_4' }` and `{ skill: 'grammar' }`.
 * `keepVideo('video_first_letters')` downloads a video. `say(['hello world', 'yellow world'])` acts as if one of these
 * texts had been said, with `'partial'` as a second argument while the person still speaks.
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
