import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from './viewer';

const FILM = '/files/o/samples%2Ffilm-balloon-flight.mp4';

/** The preview picture of a film. If the id is the name of one of the school's covers, it is that cover. */
export function pictureOfFilm(path: string): string {
  const [, id = ''] = /^\/videos\/vi\/([\w-]+)\//.exec(path) ?? [];
  const cover = `videos/${id}.svg`;
  return existsSync(join(__dirname, 'school/files', cover)) ? cover : 'samples/photo-schoolyard.jpg';
}

/**
 * Replaces the player of the video site, with the only film that the sample school has. It sends the same messages as
 * the real player.
 */
export const filmPage: Page = {
  status: 200,
  policy: "default-src 'self'; script-src 'unsafe-inline'; style-src 'unsafe-inline'",
  html: `<!doctype html><meta charset="utf-8">
<style>html, body, video { width: 100%; height: 100%; margin: 0; background: #000 }</style>
<video id="film" src="${FILM}" autoplay controls playsinline></video>
<script>
  const states = { ended: 0, playing: 1, pause: 2, waiting: 3 };
  for (const [event, playerState] of Object.entries(states)) {
    film.addEventListener(event, () => parent.postMessage(JSON.stringify({ event: 'infoDelivery', info: { playerState } }), '*'));
  }
  addEventListener('message', ({ data }) => JSON.parse(data).func === 'pauseVideo' && film.pause());
</script>`,
};
