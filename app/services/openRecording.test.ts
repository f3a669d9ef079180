/*
 * Checks which addresses `openRecording` tries, in which order, and what stays stored. The
 * download and the player are mocked, while copies live in the in-memory files, so `fileCache`
 * really finds, adds and removes them.
 */
import { files } from '@/platform/files';
import * as sound from '@/platform/sound';
import { openRecording } from './openRecording';

const url = 'https://school.example/story.mp3';
const copy = 'file:///device/cache/sounds/story';

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await files.remove('cache');
});
afterEach(() => jest.restoreAllMocks());

/**
 * An arriving download must leave a file at the asked path, since `addSound` and the last check
 * look for it there.
 */
const download = (how: 'arrives' | 'is refused') =>
  jest.spyOn(files, 'download').mockImplementation(async (_address, path) => {
    if (how === 'is refused') throw new Error('404');
    return files.copy('', path);
  });

// `bad` lists the addresses that fail, in order. In the third row the stored copy fails and is
// removed, the new download is refused, and so the recording's own address comes last.
test.each([
  { there: true, download: 'is refused', bad: [], opened: [copy] },
  { there: true, download: 'arrives', bad: [copy], opened: [copy, copy] },
  { there: true, download: 'is refused', bad: [copy], opened: [copy, url] },
  { there: false, download: 'arrives', bad: [copy, copy], opened: [copy, url] },
  { there: false, download: 'is refused', bad: [url], opened: [url] },
] as const)('with a copy: $there, and a download that $download, $opened are tried', async (found) => {
  if (found.there) await files.copy('', 'cache/sounds/story');
  download(found.download);
  const bad: string[] = [...found.bad];
  const opened: unknown[] = [];
  const ready = { release() {} } as sound.Sound;
  jest.spyOn(sound, 'openSound').mockImplementation(async (address) => {
    opened.push(address);
    // Only the first entry counts, and it is used up. So with `[copy]` the old copy fails, but the
    // new one at the same address plays.
    if (address === bad[0]) throw new Error(`${bad.shift()} can’t be played`);
    return ready;
  });
  const opening = openRecording(url, 'story', () => {});
  if (found.bad[0] === url) await expect(opening).rejects.toThrow(url);
  else expect(await opening).toBe(ready);
  expect(opened).toEqual(found.opened);
  // A copy that can't be played is not kept.
  expect(await files.addressOf('cache/sounds/story')).toBe(found.opened.at(-1) === copy ? copy : null);
});

// A local address skips the loop over copies, and with it `removeSound`.
test('a recording that was made here is never deleted', async () => {
  await files.copy('', 'cache/recorder.aac');
  const own = 'file:///device/cache/recorder.aac';
  jest.spyOn(sound, 'openSound').mockRejectedValue(new Error('damaged'));
  await expect(openRecording(own, 'voice', () => {})).rejects.toThrow('damaged');
  expect(await files.addressOf('cache/recorder.aac')).toBe(own);
});
