import { orderByDesc, pageKey } from '@/foundation/commonUtils';
import type { DiscussionComment, DiscussionFile, DiscussionPost } from '@/foundation/records';
import { discussionCommentsRef, discussionFilesRef, discussionRef } from '@/foundation/refs/classRefs';
import { CloudError } from '@/platform/cloud';
import { cloud, createDevice, school } from '@/platform/cloud/memory';
import { classPath, createNavigation, list, openApp, put, schoolClass, until, year } from '../testKit';

const classmate = createDevice(school);
const author = { key: 'student_1', full_name: 'Sok Dara', email: 'dara@school.example', fileUrl: 'dara.jpg' };
const photo = { uri: 'data:image/jpeg,photo', type: 'image', filename: 'photo.jpg' };
const voice = { uri: 'data:audio/aac,voice', type: 'audio', filename: 'voice.aac', fileType: 'acc' };

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());
afterEach(() => jest.restoreAllMocks());

/** Opens a class with so many posts for a student. The latest one has the highest number. */
async function openClass(key: string, count = 0) {
  const schedule = schoolClass(key, { totalDiscussion: count });
  const posts = Array.from({ length: count }, (_, index) => [
    `${classPath(key)}/discussion/${index + 1}`,
    { key: `${index + 1}`, page_key: index + 1 },
  ]);
  await put({ [classPath(key)]: schedule, ...Object.fromEntries(posts) });
  const student = openApp(author);
  student.fetchClassManager(schedule, createNavigation());
  return student;
}

test('a post that had to wait is listed in each tab, whichever has sent it', async () => {
  const tabs = [await openClass('tabs'), await openClass('tabs')];
  await cloud.setLine(false);
  await tabs[0]?.onPostDiscussion('At last', []);
  for (const { stores } of tabs) await stores.outbox.resume();
  await cloud.setLine(true);
  await until(() => tabs.every(({ stores }) => !stores.outbox.acts.length));
  expect(tabs.map(({ discussions }) => discussions)).toMatchObject([
    [{ discussion: 'At last' }],
    [{ discussion: 'At last' }],
  ]);
});

const pages = ['c', 'a', 'd', 'b'].map((name) => ({ ...photo, filename: `${name}.jpg` }));

test('classmates see a post with all of its files in order, and comments appear by themselves', async () => {
  const uploads = jest.spyOn(cloud.files, 'upload');
  const student = await openClass('posting');
  const seen: { post: DiscussionPost; files: readonly DiscussionFile[] }[] = [];
  classmate.watchQuery(discussionRef(year.key, 'posting'), async ({ documents: [post] }) => {
    if (!post) return;
    const files = await classmate.find(discussionFilesRef(year.key, 'posting', post.id));
    seen.push({ post: post.fields, files: files.documents.map(({ fields }) => fields) });
  });

  const done = jest.fn();
  expect(await student.onPostDiscussion('Our trip', [...pages, voice], done)).toEqual({ sent: true, failedFiles: [] });
  expect(done).toHaveBeenCalledWith(true);
  await until(() => seen.length > 0);
  expect(seen[0]?.post).toMatchObject({
    discussion: 'Our trip',
    created_by: { ...author, photoURL: null },
    created_date: expect.any(Date),
    classKey: 'posting',
    termKey: year.key,
  });
  expect(seen[0]?.files.map(({ type, filename }) => [type, filename])).toEqual([
    ...pages.map(({ filename }) => ['image', filename]),
    ['audio', 'voice.aac'],
  ]);
  expect(uploads.mock.calls.map(([path]) => path)).toEqual([
    ...pages.map(({ filename }) => expect.stringMatching(`^discussion/images/\\d{18}${filename}$`)),
    expect.stringMatching(/^discussion\/audios\/\d{18}voice\.aac$/),
  ]);

  const key = seen[0]?.post.key ?? '';
  student.fetchComment(key);
  await student.onPostComment(key, 'Who comes?');
  const later = { key: 'later', page_key: 30000101000000, comment: 'I do' } as DiscussionComment;
  const comments = discussionCommentsRef(year.key, 'posting', key).collection;
  await put({ [`${comments}/later`]: later }, classmate);
  await until(() => student.comments.length === 2);
  expect(student.comments.map(({ comment }) => comment)).toEqual(['Who comes?', 'I do']);
});

test.each([
  ['some files stay behind', '', 'photo.jpg', { sent: true, failedFiles: ['photo.jpg'] }, ['voice.aac']],
  ['the text alone goes', 'Hello', 'photo.jpg voice.aac', { sent: true, failedFiles: ['photo.jpg', 'voice.aac'] }, []],
  ['nothing is left', '  ', 'photo.jpg voice.aac', { sent: false, failedFiles: ['photo.jpg', 'voice.aac'] }, null],
])('when uploads fail: %s', async (name, text, failing, result, stored) => {
  const { upload } = cloud.files;
  jest.spyOn(cloud.files, 'upload').mockImplementation((path, file) => {
    const isFailing = failing.split(' ').some((filename) => path.endsWith(filename));
    return isFailing ? Promise.reject(new CloudError('denied')) : upload(path, file);
  });
  const student = await openClass(name);
  const done = jest.fn();
  expect(await student.onPostDiscussion(text, [photo, voice], done)).toEqual(result);
  expect(done).toHaveBeenCalledWith(result.sent);
  expect(student.loadingPostDiscussion).toBe(false);

  const posts = await list(`${classPath(name)}/discussion`);
  expect(posts).toHaveLength(stored ? 1 : 0);
  const files = stored && (await list(`${classPath(name)}/discussion/${posts[0]?.key}/files`));
  expect(files?.map(({ filename }) => filename) ?? null).toEqual(stored);
});

test('a second press while a post is under way posts nothing', async () => {
  const student = await openClass('pressed');
  const [first, second] = await Promise.all([
    student.onPostDiscussion('Hello', []),
    student.onPostDiscussion('Hello', []),
  ]);
  expect([first.sent, second]).toEqual([true, { sent: false, failedFiles: [], unchanged: true }]);
  expect(await list(`${classPath('pressed')}/discussion`)).toHaveLength(1);
});

test('posts come in pages of three, and new ones are counted until a refresh', async () => {
  const student = await openClass('reading', 4);
  const keys = () => student.discussions.map(({ key }) => key).join(' ');
  await student.fetchDiscussion();
  student.fetchSelectedDiscussion();
  expect(keys()).toBe('4 3 2');
  const reads = jest.spyOn(cloud, 'find').mockRejectedValueOnce(new CloudError('offline'));
  await expect(student.fetchMoreDiscussion()).rejects.toThrow('offline');
  await student.fetchMoreDiscussion();
  expect(keys()).toBe('4 3 2 1');
  reads.mockClear();
  const done = jest.fn();
  await student.fetchMoreDiscussion(done);
  expect(reads).not.toHaveBeenCalled();
  expect(done).toHaveBeenCalledWith(student.discussions);

  const posted = { key: '5', page_key: 5 };
  const grown = schoolClass('reading', { totalDiscussion: 5 });
  await put({ [`${classPath('reading')}/discussion/5`]: posted, [classPath('reading')]: grown }, classmate);
  await until(() => student.totalDiscussionUpComming === 1);
  await student.fetchRefreshDiscussion();
  expect(keys()).toBe('5 4 3');
  expect(student).toMatchObject({ totalCurrentDiscussion: 5, totalDiscussionUpComming: 0 });
});

test('a post that had to wait comes above those written meanwhile, and leaves the reader further down in place', async () => {
  const student = await openClass('waited', 4);
  await student.fetchDiscussion();
  await student.fetchMoreDiscussion();
  await cloud.setLine(false);
  await student.onPostDiscussion('From the bus', []);
  const now = jest.spyOn(Date, 'now').mockImplementation(() => performance.timeOrigin + performance.now() + 60_000);
  const created_date = new Date(Date.now() - 30_000);
  const meanwhile = { key: 'meanwhile', page_key: pageKey(created_date), discussion: 'Meanwhile', created_date };
  await put({ [`${classPath('waited')}/discussion/meanwhile`]: meanwhile }, classmate);
  await cloud.setLine(true);
  await until(() => !student.stores.outbox.acts.length);
  expect(student.discussions.map(({ discussion, key }) => discussion ?? key)).toEqual([
    'From the bus',
    'Meanwhile',
    '4',
    '3',
    '2',
    '1',
  ]);
  // For classmates too, whose first page has the latest posts alone.
  const [latest] = orderByDesc(await list(`${classPath('waited')}/discussion`), 'page_key');
  expect(latest).toMatchObject({ discussion: 'From the bus' });
  now.mockRestore();
});

test('posts and comments stand in the order in which they were written, whatever the time zone of the phone', async () => {
  const student = await openClass('abroad');
  const at = (minute: number) => new Date(2026, 0, 1, 8, minute);
  const written = { a: [20260101080000, at(0)], b: [20260101020100, at(1)], c: [20260101080200, at(2)] } as const;
  const entries = (path: string) =>
    Object.fromEntries(
      Object.entries(written).map(([key, [page_key, created_date]]) => [
        `${classPath('abroad')}/discussion/${path}${key}`,
        { key, page_key, created_date },
      ]),
    );
  await put({ ...entries(''), ...entries('a/comments/') });
  await student.fetchDiscussion();
  expect(student.discussions.map(({ key }) => key).join(' ')).toBe('c b a');
  await student.fetchComment('a');
  expect(student.comments.map(({ key }) => key).join(' ')).toBe('a b c');
});

test('a class that was left does not come back when somebody posts there', async () => {
  const student = await openClass('left', 3);
  student.fetchSelectedDiscussion();
  await until(() => 'id' in student.selectedClass);
  const late = student.fetchDiscussion();
  student.fetchClassManager(schoolClass('next'), createNavigation());
  await put({ [classPath('left')]: schoolClass('left', { totalDiscussion: 4 }) }, classmate);
  await late;
  await cloud.get({ $ref: classPath('left') }, 'server');
  expect(student.selectedClass.key).toBe('next');
  expect(student.discussions).toEqual([]);
});
