/*
 * Downloads from a small local HTTP server into the test's file system and checks what is kept,
 * under which name, and what is asked of the server. Each test sets answer to decide how the
 * server behaves, and reads asked, which holds the Range header of every request, to see whether
 * and from where something was fetched. Both are reset and the stored files removed before each
 * test. The later tests are about videos, which continue after a break from a partial file.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { files } from '@/platform/files';
import {
  clearFiles,
  checkBook,
  checkFile,
  checkSound,
  checkVideoExist,
  getBook,
  getFile,
  getReading,
  getSound,
  keepSound,
  listVideos,
  removeSound,
  taskDownload,
  validateFilePath,
} from './fileCache';

const FILM = Buffer.from('A film of a school day, from the first bell to the last.');

type Answer = (request: IncomingMessage, response: ServerResponse) => void;
let answer: Answer;
let asked: (string | undefined)[] = [];
/**
 * The request is noted before it is answered, so the length of asked also tells that a request has
 * arrived. A request without a range is noted as undefined.
 */
const server = createServer((request, response) => {
  asked.push(request.headers.range);
  answer(request, response);
});
let address = '';

beforeAll(async () => {
  // Port 0 lets the system choose a free one, so the address is known only once the server is
  // listening.
  await new Promise<void>((opened) => server.listen(0, '127.0.0.1', opened));
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/film.mp4`;
});
afterAll(() => server.close());

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  asked = [];
  answer = (_request, response) => response.end(FILM);
  await files.remove('cache');
  await files.remove('documents');
});

/**
 * Serves the film from the wanted byte on: “bytes=20-” gets the last 36 of its 56 bytes. From byte
 * 56 nothing is left, so it answers 416 and names the full size.
 */
const withRanges: Answer = ({ headers }, response) => {
  const from = Number(/\d+/.exec(headers.range ?? '')?.[0] ?? 0);
  if (from >= FILM.length) response.writeHead(416, { 'Content-Range': `bytes */${FILM.length}` }).end();
  else response.writeHead(206, { 'Content-Length': FILM.length - from }).end(FILM.subarray(from));
};

/** Sends the first letters and breaks off. */
const cutOff =
  (letters: number): Answer =>
  (_request, response) => {
    // The full length is announced although less is sent, which is how the receiver can tell that
    // the file is incomplete. The short wait lets the first bytes arrive before the connection
    // breaks.
    response.writeHead(206, { 'Content-Length': FILM.length });
    response.write(FILM.subarray(0, letters), () => setTimeout(() => response.destroy(), 20));
  };

/**
 * The dot in film.mp4 becomes a dash and the ending is added again. While a video is incomplete,
 * it lies beside this path with .download at the end.
 */
const stored = 'documents/videos/film-mp4.mp4';
const sizes = async () => [await files.sizeOf(stored), await files.sizeOf(`${stored}.download`)];

test('each kind has its folder and its names', async () => {
  // The film does not begin like a sound, so no ending is added here, unlike for the sounds
  // further down.
  expect(await getSound(address, 'Unit 2 Part.A.mp3')).toMatch(/\/cache\/sounds\/Unit-2-Part-A-mp3$/);
  expect(await getBook(address, 'Unit 2 Part.A.mp3')).toMatch(/\/documents\/KestavinSchool\/Unit2PartAmp3$/);
  expect(await getFile(address, 'Unit 2 Part.A.mp3')).toMatch(/\/KestavinSchool\/Unit-2-Part-A-mp3\.mp3$/);
  // A name without a dot serves as its own ending.
  expect(await getFile(address, 'report')).toMatch(/\/report\.report$/);
  expect(await validateFilePath(address, 'report')).toBe(await checkFile('report'));
  // Spaces and dots both turn into dashes, so these two names lead to the same stored file.
  expect(await checkSound('Unit-2 Part.A mp3')).toBe(await checkSound('Unit 2 Part.A.mp3'));
});

test('what is read in the app is kept by its address, which is all that tells lessons apart', async () => {
  const [first, second] = [await getReading(`${address}?a`), await getReading(`${address}?b`)];
  expect(first).not.toBe(second);
  expect(await getReading(`${address}?a`)).toBe(first);
  // Three readings of two addresses made two requests; the third came from the store.
  expect(asked).toHaveLength(2);
  expect(await getReading('/data/film.mp4')).toBe('/data/film.mp4');
});

// Only the beginning of a path decides whether it is fetched: the second one contains a web
// address but is a local file. A missing path becomes an empty text.
test.each(['file:///photos/a.jpg', 'file:///cache/https://school.example', 'samples/a.pdf', undefined])(
  'a viewer opens %s where it is',
  async (path) => expect(await validateFilePath(path, 'a.pdf')).toBe(path ?? ''),
);

// If letters outside the Latin alphabet were simply dropped from the names, both books would end
// up in one file.
test('books with Khmer names are different books', async () => {
  await getBook(address, 'គណិតវិទ្យា');
  expect(await checkBook('គណិតវិទ្យា')).toBeTruthy();
  expect(await checkBook('រូបវិទ្យា')).toBeNull();
});

test('a file is fetched once, also when two ask for it at the same time', async () => {
  // The second call starts while the first is still loading and has to share its download. The
  // third finds the stored file.
  const paths = await Promise.all([getSound(address, 'bell'), getSound(address, 'bell')]);
  paths.push(await getSound(address, 'bell'));
  expect(new Set(paths).size).toBe(1);
  expect(asked).toHaveLength(1);

  await removeSound(paths[0] ?? '');
  expect(await checkSound('bell')).toBeNull();
});

test('an error page or half a file is never kept', async () => {
  answer = (_request, response) => response.writeHead(404).end('<h1>Not found</h1>');
  expect(await getFile(address, 'homework.pdf')).toBeNull();
  // The connection breaks after 10 of 56 bytes. The later download under the same name must then
  // give a file of full size, without remains of this one.
  answer = cutOff(10);
  expect(await getFile(address, 'homework.pdf')).toBeNull();
  expect(await checkFile('homework.pdf')).toBeNull();
  answer = (_request, response) => response.end(FILM);
  expect(await getFile(address, 'homework.pdf')).toBeTruthy();
  expect(await files.sizeOf('documents/KestavinSchool/homework-pdf.pdf')).toBe(FILM.length);
});

test('what was picked or recorded here is not downloaded', async () => {
  expect(await getFile('blob:http://school.example/1', 'homework.pdf')).toBe('blob:http://school.example/1');
  // The recording is kept under the name that getSound uses, so asking for that name finds it and
  // never turns to the address.
  const recorded = await keepSound('file:///device/cache/recorder.aac', 'voice 1.aac');
  expect(await getSound(address, 'voice 1.aac')).toBe(recorded);
  expect(asked).toEqual([]);
});

// The name “story” has no ending, so the kind can only be told from the first bytes of the
// content.
test.each([
  ['mp3', 'ID3\x04'],
  ['mp3', '\xff\xfb\x90'],
  ['aac', '\xff\xf1\x50'],
  ['m4a', '\0\0\0\x20ftypM4A '],
  ['wav', 'RIFF\0\0\0\0WAVE'],
])('the stored copy of a sound ends with .%s, without which an iPhone is silent: %j', async (kind, start) => {
  // Latin-1 writes each of these characters as one byte; in UTF-8, \xff would become two and the
  // start would not be recognised.
  const sound = Buffer.from(`${start}…and so on`, 'latin1');
  answer = (_request, response) => response.end(sound);
  const copies = await Promise.all([getSound(address, 'story'), getSound(address, 'story')]);
  // Both callers must get the final path with its ending, also the one that joined a download
  // under way.
  expect(copies).toEqual(Array(2).fill(`file:///device/cache/sounds/story.${kind}`));
  expect(await checkSound('story')).toBe(copies[0]);
  // A recording of this device goes to the same place.
  expect(await keepSound(copies[0] ?? '', 'voice')).toBe(`file:///device/cache/sounds/voice.${kind}`);
  expect(await getSound(address, 'voice')).toBe(await checkSound('voice'));
  expect(asked).toHaveLength(1);
});

// A real broken download leaves the part of 20 bytes from which each case goes on. The list of
// requests is emptied afterwards, so the cases see only their own.
describe('a video that was cut off', () => {
  beforeEach(async () => {
    answer = cutOff(20);
    expect(await taskDownload(address, 'film.mp4')).toBeNull();
    expect(await sizes()).toEqual([0, 20]);
    asked = [];
  });

  test.each<[string, Answer, string[]]>([
    ['goes on where it stopped', withRanges, ['bytes=20-']],
    ['starts over when the server sends all of it', (_request, response) => response.end(FILM), ['bytes=20-']],
    [
      'starts over when its part fits no more',
      (request, response) =>
        request.headers.range ? response.writeHead(416, { 'Content-Range': 'bytes */7' }).end() : response.end(FILM),
      ['bytes=20-', ''],
    ],
  ])('%s', async (_case, server, ranges) => {
    // Here server is the answer of the case, not the HTTP server above.
    answer = server;
    const onDone = jest.fn();
    const path = await taskDownload(address, 'film.mp4', undefined, onDone);
    expect(onDone.mock.calls).toEqual([[path]]);
    expect(asked.map((range) => range ?? '')).toEqual(ranges);
    // The full length also shows that starting over replaced the part; adding the whole film to it
    // would give 76 bytes. The part itself is gone.
    expect(await sizes()).toEqual([FILM.length, 0]);
  });
});

// The app may have stopped between the last byte and the renaming. The server then answers 416
// with a total of 56, equal to the part, and that counts as complete.
test('a video whose part is whole only needs its name', async () => {
  const part = await files.append(`${stored}.download`, 'video/mp4');
  part.write(new Uint8Array(FILM));
  await part.close();
  answer = withRanges;
  expect(await taskDownload(address, 'film.mp4')).toBeTruthy();
  expect(asked).toEqual([`bytes=${FILM.length}-`]);
  expect(await sizes()).toEqual([FILM.length, 0]);
});

test('a video tells how far it is, and is there at once the next time', async () => {
  const found = jest.fn();
  await checkVideoExist('film.mp4', found);
  // A missing video is reported by silence: the callback is not called at all.
  expect(found).not.toHaveBeenCalled();

  answer = withRanges;
  const onProgress = jest.fn();
  const path = await taskDownload(address, 'film.mp4', onProgress);
  expect(onProgress).toHaveBeenLastCalledWith(FILM.length, FILM.length);
  expect(await taskDownload(address, 'film.mp4', onProgress)).toBe(path);
  // For a stored video the progress is a plain 100 of 100 and not its size in bytes.
  expect(onProgress).toHaveBeenLastCalledWith(100, 100);
  expect(asked).toEqual(['bytes=0-']);

  await checkVideoExist('film.mp4', found);
  expect(found).toHaveBeenCalledWith(path);
  expect(await listVideos()).toEqual([{ name: 'film-mp4.mp4', path }]);
});

test('whoever leaves takes all files along, also one that is still on its way; only films stay', async () => {
  await getSound(address, 'voice');
  await files.copy('', 'cache/Audio/recording-1.aac');
  await taskDownload(address, 'film.mp4');
  let finish = () => {};
  answer = (_request, response) => {
    finish = () => response.end(FILM);
  };
  const late = getFile(address, 'report.pdf');
  // The sound and the film were the first two requests. Once the third has arrived, the report is
  // on its way and finish is set, so clearing falls into the middle of its download.
  while (asked.length < 3) await new Promise((resolve) => setTimeout(resolve, 1));
  await clearFiles();
  finish();
  // Whether this download succeeds does not matter. It has to be over before the folders are
  // listed, or a file written late would go unnoticed.
  await late;
  expect(await files.list('cache')).toEqual([]);
  expect(await files.list('documents')).toEqual(['videos/film-mp4.mp4']);
});
