import type { RouteName, To } from '@/foundation/routes';
import { fromText } from '@/platform/cloud/text';
import { settings } from '@/settings';
import { rootNavigation } from '@/ui/navigation';

/** The store comes with the pages of videos. */
async function keepVideo(key: string) {
  const videos = await import('@/stores/VideoStore');
  await videos.keepVideo(key);
}

/**
 * Lets tests and demos on the sample school open a page that has no way to it yet: `window.app.open('PROFILE')`.
 * Its parameters are written like stored values, `{"$time": …}` for a date. `window.app.keepVideo('video_first_letters')`
 * keeps the file of a video on the device.
 */
export function openFromOutside() {
  if (settings.firebase || typeof window === 'undefined') return;
  const open = (route: RouteName, params?: object) => {
    const plain = params && fromText(JSON.stringify(params));
    rootNavigation.navigate(...([route, plain] as To));
  };
  Object.assign(window, { app: { open, keepVideo } });
}
