/*
 * Runs the assembled lecturer store against the cloud in memory, from giving works and lessons to
 * profile changes, chats, posts and signing out. A test opens a class where it needs one, calls
 * the store, and compares the stored documents with what the store shows, waiting where a watcher
 * brings the change. Failures are staged in two ways: a write that the school refuses, and one
 * that is stored although its answer is lost. Classes start with two lessons, which the expected
 * totals build on.
 */
import type { CourseClasswork, CourseLesson } from '@/foundation/records';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import type { Write } from '@/platform/cloud';
import { cloud, CloudError, school } from '@/platform/cloud/memory';
import { forgetPerson } from '../forgetPerson';
import { classPath, createLecturer, createNavigation, list, put, read, schoolClass, until, year } from '../testKit';

const teacher = { key: 'teacher_1', full_name: 'Oum Veasna', fileUrl: 'face.jpg', email: 'v@school.test' };
const course = 'instructors/teacher_1/courses/course_1';
/**
 * The instructor's key and `contentKey` together lead to the course at the path above, which holds
 * what can be given to the class.
 */
const classOf = (key: string) =>
  schoolClass(key, { instructor: teacher, batch: { key: 'batch_1' }, batchKey: 'batch_1', contentKey: 'course_1' });

const work: CourseClasswork = { key: 'map', title: 'A map', point: 10, instruction: 'Draw.', type: { key: 2 } };
const lesson: CourseLesson = {
  key: 'squares',
  title: 'Squares',
  materialType: { key: 1 },
  questions: [{ key: 'q1', question: '3²?' }],
};

function openLecturer() {
  const stores = createLecturer();
  stores.student.uid = teacher.key;
  const open = (key: string) =>
    stores.lecturer.fetchLecturerClassManager(null, classOf(key), 'monday', teacher, createNavigation());
  return { ...stores, open };
}

/**
 * Turns the `done` callback into a promise of its value. If `done` is never called, the promise
 * never settles, so a call that is expected to be ignored must not go through here.
 */
const answerOf = (give: (done: (isAssigned: boolean) => void) => Promise<void>) =>
  new Promise<boolean>((resolve) => void give(resolve));

/** The next write arrives, but nobody hears so. */
function loseAnswer() {
  const { send } = cloud;
  jest.spyOn(cloud, 'send').mockImplementationOnce(async (...writes: readonly Write[]) => {
    // The write is finished before the error is thrown, so the documents exist while the store
    // believes that they do not.
    await send(...writes);
    throw new CloudError('offline');
  });
}

beforeEach(async () => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
  await put(Object.fromEntries(['8a', '5b'].map((key) => [classPath(key), { ...classOf(key), totalLesson: 2 }])));
});

test('a class gets a work once, however often and at whatever line it is given', async () => {
  const { lecturer, open } = openLecturer();
  open('8a');
  // Months count from zero, so 3 is April and the key below becomes 20270420.
  const due = new Date(2027, 3, 20);
  const give = () => answerOf((done) => lecturer.onAssignClasswork(work, 10, due, done));

  // Refuses one write and lets later ones pass, so the next attempt can succeed. The spread keeps
  // the other settings.
  school.faults = { ...school.faults, failWrites: 1 };
  expect(await give()).toBe(false);
  expect(await list(`${classPath('8a')}/classwork`)).toEqual([]);

  // The second tap of a double tap does nothing.
  const heard = jest.fn();
  const first = give();
  // Called directly, because its callback stays silent and `answerOf` would wait forever.
  await lecturer.onAssignClasswork(work, 10, due, heard);
  expect([await first, heard.mock.calls]).toEqual([true, []]);

  const [given] = await list(`${classPath('8a')}/classwork`);
  // The work is stored twice, below the class and below the term, and both copies must be equal.
  expect(await list(`academic_year/${year.key}/student_classwork`)).toEqual([given]);
  expect(given).toMatchObject({
    point: 10,
    note: 'Draw.',
    expire_date: due,
    expire_date_key: 20270420,
    classworkData: { title: 'A map', lessonType: { key: 2 } },
    classworkKey: 'map',
    classworkRef: { $ref: `${course}/group_classwork/map` },
    isGroup: false,
    batchKey: 'batch_1',
  });

  const answered = jest.fn();
  const again = give().then(answered);
  // The flag falls while the alert is still open, which gives a moment to check that nothing has
  // been answered yet.
  await until(() => !lecturer.loadingAssignLesson);
  expect(shownAlerts).toEqual([{ title: 'Classwork already assigned. Try again!', text: '' }]);
  expect(answered).not.toHaveBeenCalled();
  // The answer false comes only once the lecturer has closed the alert.
  pressAlert('OK');
  await again;
  expect(answered).toHaveBeenCalledWith(false);
  expect(await list(`${classPath('8a')}/classwork`)).toHaveLength(1);
});

// No due date is passed in either row. A lesson with its exercise gets one all the same, and a
// lesson without it gets none, along with no points and no questions.
test.each([
  ['with its exercise', false, 5, { point: 5, exclude: false, questions: 1, isDue: true }],
  ['without it', true, 0, { point: 0, exclude: true, questions: 0, isDue: false }],
])('a lesson is given %s, and counts as one of the class', async (_how, exclude, point, expected) => {
  const { lecturer, open } = openLecturer();
  // Each row has its own class, so both expect the total to go from 2 to 3.
  const key = exclude ? '5b' : '8a';
  open(key);
  expect(await answerOf((done) => lecturer.onAssignLesson(exclude, false, lesson, point, '', null, done))).toBe(true);
  await until(() => lecturer.assignedLessons.length === 1);
  const [given] = lecturer.assignedLessons;
  expect({
    point: given?.point,
    exclude: given?.exclude,
    questions: given?.lesson?.questions?.length,
    isDue: !!given?.expire_date,
  }).toEqual(expected);
  expect(await read(`academic_year/${year.key}/lessons/${given?.key}`)).toMatchObject({ lessonKey: 'squares' });
  expect(await read(classPath(key))).toMatchObject({ totalLesson: 3 });
});

// The count is the expected `totalLesson`. A lesson or material raises it from 2 to 3, once,
// although it is sent twice. A work does not count as a lesson and leaves it at 2.
test.each([
  ['lesson', 'materials', 3],
  ['material', 'materials', 3],
  ['work', 'classwork', 2],
])(
  'a %s whose answer was lost can be corrected: the class has it once, as it was given last',
  async (kind, place, count) => {
    const { lecturer, open } = openLecturer();
    await put({ [classPath(kind)]: { ...classOf(kind), totalLesson: 2 } });
    open(kind);
    // The point also serves as the note, so a stored note of 8 proves that the second attempt
    // replaced the first.
    const give = (point: number) =>
      answerOf((done) => {
        if (kind === 'lesson') return lecturer.onAssignLesson(false, false, lesson, point, `${point}`, null, done);
        if (kind === 'material') return lecturer.onAssignMaterial({ key: 'card' }, `${point}`, done);
        return lecturer.onAssignClasswork({ ...work, instruction: `${point}` }, point, null, done);
      });
    loseAnswer();
    expect(await give(5)).toBe(false);
    expect(await give(8)).toBe(true);
    expect(await list(`${classPath(kind)}/${place}`)).toMatchObject([{ note: '8' }]);
    expect(await read(classPath(kind))).toMatchObject({ totalLesson: count });
    // A repeat after a lost answer is a correction, so it must not raise the alert about work that
    // is already assigned.
    expect(shownAlerts).toEqual([]);
  },
);

// The lost lesson was stored and raised the total from 2 to 3. In the same form it is replaced by
// one that does not count, which brings the total back to 2. In a new form it stays, and so does
// the 3.
test.each([
  ['in the same form replaces it', '9a', ['cubes'], 2],
  ['in a new form comes beside it', '9b', ['cubes', 'squares'], 3],
])('another lesson after one whose answer was lost %s', async (_how, key, given, count) => {
  const { lecturer, open } = openLecturer();
  await put({ [classPath(key)]: { ...classOf(key), totalLesson: 2 } });
  open(key);
  const give = (item: CourseLesson) =>
    answerOf((done) => lecturer.onAssignLesson(false, false, item, 5, '', null, done));
  lecturer.openAssignForm();
  loseAnswer();
  expect(await give({ ...lesson, youtubeId: 'squares' })).toBe(false);
  // Only the second row opens another form, which ends the link to the lesson whose answer was
  // lost.
  if (given.length > 1) lecturer.openAssignForm();
  // It does not count as a lesson of the class.
  expect(await give({ key: 'cubes', materialType: { key: 2 } })).toBe(true);
  const lessons = (await list(`${classPath(key)}/materials`)).map((material) => material.lesson as CourseLesson);
  expect(lessons.map((each) => each.key).sort()).toEqual(given);
  // The replaced lesson had this field. It would still be there if the new one were merged into
  // the old document.
  expect(lessons.find((each) => each.key === 'cubes')).not.toHaveProperty('youtubeId');
  expect(await read(classPath(key))).toMatchObject({ totalLesson: count });
});

test('a profile that was changed twice keeps both changes, and a refused one is told', async () => {
  const { lecturer, student } = openLecturer();
  await put({
    'employees/teacher_1': { key: 'teacher_1', full_name: 'Oum Veasna', mobile_phone: '011', email: 'old@school.test' },
  });
  await student.enterAsLecturer({ key: 'teacher_1' });
  // Takes the phone first, then the email. An undefined value leaves the stored one alone.
  const change = (...[phone, email]: readonly (string | undefined)[]) =>
    lecturer.updateProfile(phone, email, 'teacher_1', () => {});
  await change('012');
  await change(undefined, 'new@school.test');
  const changed = { mobile_phone: '012', email: 'new@school.test' };
  expect(await read('employees/teacher_1')).toMatchObject(changed);
  // The account follows the stored profile through a watcher, so it may lag behind the write.
  await until(() => student.account.email === changed.email);
  expect(student.account).toMatchObject(changed);

  school.faults = { ...school.faults, failWrites: 1 };
  await change('013');
  const text = 'Your changes could not be saved. Please try again.';
  expect(shownAlerts).toEqual([{ title: 'Personal Info: 013', text }]);
  // The refused number is taken back, and the account shows the stored values again.
  expect(student.account).toMatchObject(changed);

  // Changes that wait show at once, and are told of too if the school refuses them later.
  await cloud.setLine(false);
  await change('013');
  await change(undefined, 'late@school.test');
  expect(student.account).toMatchObject({ mobile_phone: '013', email: 'late@school.test' });
  // Set before the line returns, so that the waiting changes meet the refusal as soon as they are
  // sent.
  school.faults = { ...school.faults, failWrites: 1 };
  await cloud.setLine(true);
  await until(() => shownAlerts.length === 2);
  // The two waiting changes are told of in one alert, with their values joined.
  expect(shownAlerts.at(-1)).toEqual({ title: 'Personal Info: 013, late@school.test', text });
  expect(student.account).toMatchObject(changed);
});

test('the former class neither comes back nor shows in the next one', async () => {
  const { lecturer, open } = openLecturer();
  open('8a');
  lecturer.fetchSelectedDiscussion();
  await put({ 'institute_training_level_batch/batch_1/students/s1': { student: { key: 's1', full_name: 'Rithy' } } });
  await lecturer.fetchStudents();
  expect(lecturer.peopleStudents).toHaveLength(1);

  open('5b');
  // Checked without waiting: the students must be gone as soon as the next class opens.
  expect(lecturer.peopleStudents).toEqual([]);
  // A change in the former class would reach any watcher that was left running, and could bring
  // that class back.
  await put({ [classPath('8a')]: { ...classOf('8a'), totalLesson: 2, totalDiscussion: 9 } });
  await answerOf((done) => lecturer.onAssignMaterial({ key: 'card', title: 'Formula card' }, 'Print it.', done));
  expect(lecturer.selectedCourse?.key).toBe('5b');
  await until(() => lecturer.assignedLessons.some(({ lesson: given }) => given?.key === 'card'));
  expect(await read(classPath('5b'))).toMatchObject({ totalLesson: 3 });
  // The total is still 2, so the material was counted only in the class that is open.
  expect(await read(classPath('8a'))).toMatchObject({ totalLesson: 2 });
});

test('all tabs of a class read its students once, and again only after a failure', async () => {
  await put({ 'institute_training_level_batch/batch_1/students/s1': { student: { key: 's1', full_name: 'Rithy' } } });
  const { lecturer, open } = openLecturer();
  open('8a');
  const find = jest.spyOn(cloud, 'find').mockRejectedValueOnce(new Error());
  await expect(lecturer.fetchStudentsInSchedule()).rejects.toThrow();
  // Drops the failed read from the count, so that the single call expected below is the one after
  // the failure.
  find.mockClear();
  // Two calls at the same moment share one read, and the third, after it has ended, needs none.
  expect(await Promise.all([lecturer.fetchStudentsInSchedule(), lecturer.fetchStudentsInSchedule()])).toEqual([
    true,
    true,
  ]);
  expect(await lecturer.fetchStudentsInSchedule()).toBe(true);
  expect(lecturer.peopleStudents).toHaveLength(1);
  expect(find).toHaveBeenCalledTimes(1);
  find.mockRestore();
});

test('what can be given is of the kind that was asked for, or nothing', async () => {
  // Stored in reverse, so the result shows that `order` decides the sequence.
  await put({
    [`${course}/lessons/b`]: { key: 'b', order: 2, groupKey: 'chapter_1' },
    [`${course}/lessons/a`]: { key: 'a', order: 1, groupKey: 'chapter_2' },
  });
  const { lecturer, open } = openLecturer();
  open('8a');
  await lecturer.fetchLessons('lessons');
  expect(lecturer.lessons.map(({ key }) => key)).toEqual(['a', 'b']);
  await lecturer.fetchLessons('lessons', { key: 'chapter_1' });
  expect(lecturer.lessons.map(({ key }) => key)).toEqual(['b']);
  const reading = lecturer.fetchLessons('group_classwork');
  // The list is emptied at once, before the answer, so lessons are never offered as works in the
  // meantime.
  expect(lecturer.lessons).toEqual([]);
  await reading;
});

test('a message stands in the rooms of both, and the next chat starts without it', async () => {
  const { lecturer, open } = openLecturer();
  open('8a');
  // The room is chosen first, since `fetchChats` is given no key of its own.
  const chatWith = (key: string) => {
    lecturer.fetchSelectedChatRoom({ key, full_name: key }, createNavigation());
    return lecturer.fetchChats();
  };
  await chatWith('rithy');
  await lecturer.onCreateChat('Well done', []);
  await until(() => lecturer.chats.length === 1);
  // Each side has its own room document, filed under the other's key. The student's names the
  // lecturer as receiver, and the lecturer's names the student.
  expect(await read('students/rithy/chat_rooms/teacher_1')).toMatchObject({
    lastChat: { chatText: 'Well done', senderKey: 'teacher_1' },
    receiver: { key: 'teacher_1', full_name: 'Oum Veasna', fileUrl: 'face.jpg' },
  });
  expect(await read('instructors/teacher_1/chat_rooms/rithy')).toMatchObject({ receiver: { key: 'rithy' } });

  await chatWith('chanthou');
  // An answer arrives in the room that was just left. It must not show up in the chat that is open
  // now.
  await put({ 'instructors/teacher_1/chat_rooms/rithy/chats/answer': { key: 'answer', page_key: 20270101080000 } });
  expect(lecturer.chats).toEqual([]);
});

test('a post carries the device’s time, no term, and its document as such', async () => {
  const { lecturer, open } = openLecturer();
  open('8a');
  const document = {
    uri: 'data:,1',
    type: 'application',
    filename: 'plan.pdf',
    fileType: 'application/pdf',
    fileSize: 5,
  };
  await lecturer.onPostDiscussion('Our plan', [document]);
  const posts = await list(`${classPath('8a')}/discussion`);
  expect(posts).toMatchObject([{ discussion: 'Our plan', created_by: { key: 'teacher_1' } }]);
  // A field that is merely undefined in the store must not turn up in the document either.
  expect(posts[0]).not.toHaveProperty('termKey');
  await until(() => lecturer.discussions.length === 1);
  // Files lie in a collection below the post, not in the post itself. The name is stored as both
  // `fileName` and `name`.
  expect(await list(`${classPath('8a')}/discussion/${posts[0]?.key}/files`)).toMatchObject([
    { type: 'application', fileName: 'plan.pdf', name: 'plan.pdf', fileType: 'application/pdf', fileSize: 5 },
  ]);
});

test('a colleague finds nothing of the lecturer who signed out', () => {
  const { lecturer, open, student } = openLecturer();
  open('8a');
  lecturer.fetchSelectedLesson();
  lecturer.remarkPolicies = [{ key: 'late' }];
  forgetPerson(student.stores);
  // A new store supplies the expected values, so the test holds even if the initial ones change.
  const fresh = createLecturer().lecturer;
  for (const name of ['selectedCourse', 'selectedDayName', 'lecturerAccount', 'uid'] as const) {
    expect(lecturer[name]).toEqual(fresh[name]);
  }
  // The policies are not personal, so they stay when the lecturer signs out.
  expect(lecturer.remarkPolicies).toHaveLength(1);
});
