/*
 * Runs the video store against a cloud in memory, from the paged feed and the watched lists to the
 * count of downloads. The videos are removed before each test, then a test stores its own and
 * opens a store for a guest or a member. Whether the account has a key decides which videos a
 * query may find, so most of the stored videos say whether they are private. Where a list must be
 * emptied at once, it is checked before the pending call is awaited.
 */
import { gradeRef, lessonRef, subjectRef, videoRef } from '@/foundation/refs/cloudRefs';
import { CONFIG } from '@/foundation/appConfig';
import { CloudError } from '@/platform/cloud';
import { cloud, school } from '@/platform/cloud/memory';
import { createStores } from '..';
import { forgetPerson } from '../forgetPerson';
import { createNavigation, put, read, until } from '../testKit';
import { keepVideo, VideoStore } from './VideoStore';

const keep = (collection: string, documents: Readonly<Record<string, object>>) =>
  put(
    Object.fromEntries(Object.entries(documents).map(([key, fields]) => [`${collection}/${key}`, { key, ...fields }])),
  );
const videos = videoRef().collection;
const keysOf = (list: readonly { key: string }[]) => list.map(({ key }) => key).join(' ');

/**
 * Without a key in `account` the person counts as a guest, so the default opens the store for a
 * guest.
 */
function openVideos(account = {}) {
  const stores = createStores();
  stores.student.account = account;
  const video = new VideoStore(stores);
  return { stores: Object.assign(stores, { video }), video };
}

beforeEach(async () => {
  const { documents } = await cloud.find(videoRef());
  await cloud.write(...documents.map(({ id }) => ({ delete: { $ref: `${videos}/${id}` } })));
});

test('private videos are for people with an account, also when they come and go while the feed is open', async () => {
  const twelve = Array.from({ length: 12 }, (_, index) => index + 1);
  // v12 is private and v5 has no `privateVideo` at all. The guests' query asks for the value
  // false, which a missing field doesn't match, so guests see neither of them.
  const privacy = (number: number) => (number === 5 ? {} : { privateVideo: number === 12 });
  await keep(
    videos,
    Object.fromEntries(twelve.map((number) => [`v${number}`, { page_key: number, ...privacy(number) }])),
  );
  const { stores, video } = openVideos();
  await video.fetchHomeVideos();
  expect(keysOf(video.homeVideos)).toBe('v11 v10 v9 v8 v7 v6 v4 v3 v2 v1');
  // The first page already holds the 10 videos that a guest may see, so the next one adds nothing.
  await video.fetchHomeMoreVideo();
  expect(video.homeVideos).toHaveLength(10);

  stores.student.account = { key: 'student_1001' };
  const coming = video.fetchHomeVideos();
  // The change from guest to member empties the feed before anything is read. The 12 videos then
  // come as pages of 10 and 2.
  expect(video.homeVideos).toEqual([]);
  await coming;
  await video.fetchHomeMoreVideo();
  expect(keysOf(video.homeVideos)).toBe('v12 v11 v10 v9 v8 v7 v6 v5 v4 v3 v2 v1');

  forgetPerson(stores);
  expect(video.homeVideos).toEqual([]);
});

test('without a line the feed does not go on with the few videos that the device happens to know', async () => {
  const many = Array.from({ length: 25 }, (_, index) => index + 1);
  const fields = (page_key: number) => ({ page_key, privateVideo: false });
  await keep(videos, Object.fromEntries(many.map((number) => [`v${number}`, fields(number)])));
  const { video } = openVideos();
  await video.fetchHomeVideos();
  // Makes the device know v8, but not v15 to v9, which come before it in the feed.
  await cloud.get({ $ref: `${videos}/v8` });
  await cloud.setLine(false);
  // If the device answered with v8 alone, the feed would go on after it, and v15 to v9 would be
  // left out. The call fails instead, and the 10 videos shown stay.
  await expect(video.fetchHomeMoreVideo()).rejects.toMatchObject({ code: 'offline' });
  expect(video.homeVideos).toHaveLength(10);
  await cloud.setLine(true);
  // The same page is asked for again and brings v15 to v6, and the one after it the last 5.
  await video.fetchHomeMoreVideo();
  await video.fetchHomeMoreVideo();
  expect(keysOf(video.homeVideos)).toBe(
    many
      .reverse()
      .map((number) => `v${number}`)
      .join(' '),
  );
});

test('only the answer to the present choice counts, and a new one begins with nothing', async () => {
  const of = (subjectKey: string, gradeKey: string, lessonKey = '') => ({
    subjectKey,
    gradeKey,
    lessonKey,
    privateVideo: false,
  });
  await keep(videos, {
    roots: { page_key: 1, ...of('math', 'g8', 'roots') },
    angles: { page_key: 2, ...of('math', 'g8') },
    letters: { page_key: 3, ...of('khmer', 'g8') },
    first: { page_key: 4, ...of('math', CONFIG.K12) },
  });
  const { video } = openVideos();
  const [math, khmer] = [{ key: 'math' }, { key: 'khmer' }];
  video.selectSection({ key: 'g8' }, createNavigation());
  await video.fetchVideoByGradeAndSubject(khmer);
  // Left unanswered on purpose: the choice of math follows at once, and the late khmer videos must
  // neither fill the list nor lower the flag of the new choice.
  void video.fetchVideoByGradeAndSubject(khmer);
  const chosen = video.fetchVideoByGradeAndSubject(math);
  expect([video.videos, video.loadingVideo]).toEqual([[], true]);
  await chosen;
  expect([keysOf(video.videos), video.loadingVideo]).toEqual(['angles roots', false]);
  await video.fetchVideoByGradeAndSubjectLesson(math, { key: 'roots' });
  expect(keysOf(video.videos)).toBe('roots');
  await video.fetchVideoWithoutGradeAndSubject();
  expect(keysOf(video.videos)).toBe('letters angles roots');
  // The home variant asks for grade `CONFIG.K12` and ignores the selected g8, so just one of the
  // math videos is found.
  await video.fetchVideoByGradeAndSubjectHome(math);
  expect(keysOf(video.videos)).toBe('first');

  // Nothing is fetched after this write. The last choice is still being watched, so the corrected
  // name reaches the list by itself.
  await put({ [`${videos}/first`]: { key: 'first', page_key: 4, ...of('math', CONFIG.K12), name: 'Corrected' } });
  await until(() => video.videos[0]?.name === 'Corrected');
  video.watchers.releaseAll();
});

test('grades, subjects and lessons stand in their order; what can not be read fails', async () => {
  await keep(gradeRef().collection, { g8: { page_key: 2 }, g5: { page_key: 1 } });
  await keep(subjectRef().collection, {
    math: { page_key: 2, gradeArrayKey: ['g8', CONFIG.K12] },
    khmer: { page_key: 1, gradeArrayKey: ['g8'] },
  });
  const lesson = (page_key: number, gradeKey: string) => ({ page_key, gradeKey, subjectKey: 'math' });
  await keep(lessonRef().collection, { a: lesson(1, 'g8'), b: lesson(2, 'g8'), c: lesson(3, CONFIG.K12) });
  const { video } = openVideos();
  await video.fetchSections();
  expect(keysOf(video.sections)).toBe('g5 g8');
  // No grade is selected yet, so the subjects and lessons of `CONFIG.K12` are read: math without
  // khmer, and lesson c.
  await video.fetchSubjectByGrade();
  expect(keysOf(video.homeSubjects)).toBe('math');
  await video.fetchLesson({ key: 'math' });
  expect(keysOf(video.lessons)).toBe('c');
  video.selectSection({ key: 'g8' }, createNavigation());
  await video.fetchSubject();
  expect(keysOf(video.subjects)).toBe('khmer math');
  await video.fetchLesson({ key: 'math' });
  // Lessons stand with the highest `page_key` first, unlike grades and subjects, which begin with
  // the lowest.
  expect(keysOf(video.lessons)).toBe('b a');

  const failing = jest.spyOn(cloud, 'find').mockRejectedValue(new CloudError('denied'));
  await expect(video.fetchLesson({ key: 'khmer' })).rejects.toThrow();
  // The list is emptied before the read, so a failure doesn't leave the math lessons under khmer,
  // and the flag goes down although the read was rejected.
  expect([video.lessons, video.loadingLesson]).toEqual([[], false]);
  // `find` also serves `beforeEach`, which would be rejected before the next test if the mock
  // stayed.
  failing.mockRestore();
});

test('a film that is kept on the device counts once it is whole', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const downloadUrl = 'data:video/mp4,film';
  await keep(videos, {
    film: { page_key: 1, videoFile: { downloadUrl, name: 'lesson 1.mp4' } },
    gone: { page_key: 2, videoFile: { downloadUrl: 'http://localhost:1/gone.mp4', name: 'gone.mp4' } },
  });
  // The download of this one can't succeed, yet `keepVideo` must end without an error and leave
  // the counter unwritten.
  await keepVideo('gone');
  await keepVideo('film');
  // The film had no counter before, and an increment of 1 starts a missing field at 1.
  expect(await read(`${videos}/film`)).toMatchObject({ total_downloads: 1 });
  expect(await read(`${videos}/gone`)).not.toHaveProperty('total_downloads');
  expect(school.faults.failWrites).toBe(0);
});
