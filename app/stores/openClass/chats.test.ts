import type { ChatMessage } from '@/foundation/records';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, createDevice, school } from '@/platform/cloud/memory';
import { createNavigation, list, openApp, put, read, schoolClass, until } from '../testKit';

const other = createDevice(school);
const person = (key: string) => ({ key, full_name: key, displayName: key, email: `${key}@school.example` });
const photo = { uri: 'data:image/jpeg,photo', type: 'image', filename: 'photo.jpg' };
const plan = { uri: 'data:application/pdf,plan', type: 'application/pdf', filename: 'plan.pdf' };

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

function openChat(own: string, peer: string) {
  const student = openApp(person(own));
  // The profile holds more than the other person may see.
  student.fetchSelectedChatRoom({ ...person(peer), fileUrl: 'peer.jpg' }, createNavigation());
  return student;
}

test.each([
  ['a classmate', 'onCreateChat', 'students'],
  ['the teacher', 'onCreateChatTeacher', 'instructors'],
] as const)('a message to %s stands on both sides', async (_who, action, people) => {
  const [own, peer] = [`writer_to_${people}`, `reader_in_${people}`];
  const student = openChat(own, peer);
  const uploads = jest.spyOn(cloud.files, 'upload');
  const done = jest.fn();
  expect(await student[action]('See this', [photo, plan], done)).toEqual({ sent: true, failedFiles: [] });
  expect(done).toHaveBeenCalled();
  expect(uploads.mock.calls.map(([path]) => path)).toEqual([
    expect.stringMatching(/^chat\/images\/\d{18}photo\.jpg$/),
    expect.stringMatching(/^chat\/files\/\d{18}plan\.pdf$/),
  ]);

  const ownRoom = `students/${own}/chat_rooms/${peer}`;
  const peerRoom = `${people}/${peer}/chat_rooms/${own}`;
  const [message] = await list(`${ownRoom}/chats`);
  expect(message).toMatchObject({
    senderKey: own,
    receiverKey: peer,
    chatText: 'See this',
    type: 'file',
    is_seen: false,
    files: [
      { fileName: 'photo.jpg', type: 'image', downloadUrl: expect.any(String) },
      { fileName: 'plan.pdf', type: 'application/pdf', downloadUrl: expect.any(String) },
    ],
  });
  expect(await list(`${peerRoom}/chats`)).toEqual([message]);
  expect(await read(ownRoom)).toEqual({ lastChat: message, receiver: person(peer) });
  expect(await read(peerRoom)).toEqual({ lastChat: message, receiver: person(own) });
});

test.each([
  ['a text goes without its photo', 'Hello', true],
  ['a photo alone does not go', '', false],
])('when the upload fails, %s', async (name, text, sent) => {
  jest.spyOn(cloud.files, 'upload').mockRejectedValue(new CloudError('denied'));
  const student = openChat(name, 'peer');
  const done = jest.fn();
  expect(await student.onCreateChat(text, [photo], done)).toEqual({ sent, failedFiles: ['photo.jpg'] });
  expect(done).toHaveBeenCalledTimes(Number(sent));
  expect(shownAlerts).toEqual(sent ? [] : [{ title: 'Orvanta International School', text: 'Send failed' }]);
  expect(student.isUploadingFiles).toBe(false);
  const messages = await list(`students/${name}/chat_rooms/peer/chats`);
  expect(messages.map(({ type }) => type)).toEqual(sent ? ['text'] : []);
});

test('each chat shows its own messages, the latest first', async () => {
  const message = (key: string, page_key: number, second = 0) =>
    ({ key, page_key, date_created: new Date(2026, 0, 1, 8, 0, second) }) as ChatMessage;
  // The phone that wrote "c" has another time zone, and another program of the school stored no moment with "old".
  const old = { key: 'old', page_key: 20251231080000 } as ChatMessage;
  const at = (peer: string, key: string) => `students/reader/chat_rooms/${peer}/chats/${key}`;
  await put({
    [at('dara', 'a')]: message('a', 20260101080000, 1),
    [at('dara', 'b')]: message('b', 20260101080000, 2),
    [at('dara', 'c')]: message('c', 20260101010000, 9),
    [at('dara', 'old')]: old,
    [at('bopha', 'd')]: message('d', 1),
  });
  const student = openChat('reader', 'dara');
  student.fetchChats();
  await until(() => student.chats.length === 4);
  expect(student.chats.map(({ key }) => key).join(' ')).toBe('c b a old');

  student.fetchSelectedChatRoom(person('bopha'), createNavigation());
  student.fetchChats();
  expect(student.chats).toEqual([]);
  await put({ [at('dara', 'e')]: message('e', 3) }, other);
  await until(() => student.chats.length > 0);
  expect(student.chats).toMatchObject([{ key: 'd' }]);

  student.clearChat();
  await put({ [at('bopha', 'f')]: message('f', 3) }, other);
  expect(student.chats).toEqual([]);
});

test('a long chat shows its newest messages, and older ones when somebody asks', async () => {
  const at = (number: number) => `students/writer/chat_rooms/dara/chats/${number}`;
  // There are two messages in each second, and the page ends between two of them.
  const messages = (from: number, to: number) =>
    Object.fromEntries(
      Array.from({ length: to - from }, (_, index) => from + index).map((number) => [
        at(number),
        { key: `${number}`, page_key: Math.ceil(number / 2), date_created: new Date(2026, 0, 1, 8, 0, 0, number) },
      ]),
    );
  const numbers = () => student.chats.map(({ key }) => Number(key));
  const down = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, index) => from - index);

  await put(messages(100, 220), other);
  const student = openChat('writer', 'dara');
  await student.fetchChats();
  expect(numbers()).toEqual(down(219, 170));
  await student.fetchOlderChats();
  await put(messages(220, 221), other);
  await until(() => student.chats.length === 101);
  expect(numbers()).toEqual(down(220, 120));
  await student.fetchOlderChats();
  expect(numbers()).toEqual(down(220, 100));
  const reads = jest.spyOn(cloud, 'find');
  await student.fetchOlderChats();
  expect(reads).not.toHaveBeenCalled();

  // More messages arrived without a connection than are watched. None may be missing in between.
  await cloud.setLine(false);
  await put(messages(221, 300), other);
  await cloud.setLine(true);
  await until(() => numbers()[0] === 299);
  expect(numbers()).toEqual(down(299, 250));
  await student.fetchOlderChats();
  expect(numbers()).toEqual(down(299, 200));
});

test('classmates stand by name, at the end those without one, and no empty row; a class without a batch has none', async () => {
  const row = (key: string, full_name?: string) => ({ key, student: { key, full_name } });
  const rows = 'institute_training_level_batch/grade_8a/students';
  await put({
    [`${rows}/1`]: row('1', 'Sok Dara'),
    [`${rows}/2`]: row('2', 'Chan Bopha'),
    [`${rows}/0`]: row('0'),
    [`${rows}/3`]: { key: '3' },
    [`${rows}/4`]: { key: '4', student: null },
    // Enrolled a second time.
    [`${rows}/5`]: { ...row('1', 'Sok Dara'), key: '5' },
  });
  const student = openApp(person('student_1'));
  student.selectedClass = schoolClass('math', { batch: { key: 'grade_8a' } });
  await student.fetchStudentsInSchedule();
  expect(student.peopleStudents.map(({ key }) => key)).toEqual(['2', '1', '0']);

  student.selectedClass = schoolClass('club');
  await student.fetchStudentsInSchedule();
  expect(shownAlerts).toEqual([{ title: 'Invalid Course', text: 'Please check support for more information.' }]);
  expect(student.peopleStudents).toHaveLength(3);
});
