import { readFileSync } from 'node:fs';
import { setLogLevel } from 'firebase/app';
import { type Documents, type Fields, failedWith, type Query, type Write } from '../app/platform/cloud/types';
import { arrayRemove, arrayUnion, documentRef, increment, SERVER_TIME } from '../app/platform/cloud/values';
import { registeredRef } from '../app/foundation/refs/registeredRef';
import { createDevice } from '../app/platform/cloud/memory';
import { AccessRules } from './accessRules';
import { documentsFor, emulators, putDocuments, setRules } from './emulators';
import { Engine } from './engine';
import { sampleSchool } from './sampleSchool';

// Whoever has the school's settings can ask its project for anything, with or without the app. So each try is made as by
// any other program.

const PROJECT = 'demo-rules';
setLogLevel('silent');

const school = (sampleSchool().documents ?? {}) as Readonly<Record<string, Fields>>;
const account = (uid: string) => documentsFor({ sub: uid, email: `${uid}@school.test` }, PROJECT);

const isRefused = (work: Promise<unknown>) =>
  work.then(
    () => false,
    (error) => {
      if (failedWith('denied', error)) return true;
      throw error;
    },
  );

/** The kinds of documents, such as `students/*`, for which that is not refused. One of each is tried. */
async function allowed(paths: readonly string[], act: (path: string) => Promise<unknown>) {
  const kinds = new Map(paths.map((path) => [path.replace(/([^/]+)\/[^/]+/g, '$1/*'), path]));
  const tries = [...kinds].map(async ([kind, path]) => ((await isRefused(act(path))) ? [] : [kind]));
  return (await Promise.all(tries)).flat().sort();
}

const readOrList = (cloud: Documents) => async (path: string) => {
  const collection = path.slice(0, path.lastIndexOf('/'));
  if (await isRefused(cloud.get({ $ref: path }, 'server'))) await cloud.find({ collection, limit: 9 }, 'server');
};

const TERM = 'academic_year/school_year_12';

(emulators.documents ? describe : describe.skip)('the access rules', () => {
  beforeAll(async () => {
    await setRules(PROJECT, readFileSync('firestore.rules', 'utf8'));
    await putDocuments(documentsFor('owner', PROJECT), {
      ...school,
      'parents/new_parent': { children: [] },
      'parents/imported_parent': { phone: '012777001' },
      'testing/office': { student: { key: 'applicant_s37' }, used: null },
      'students/imported': { trx_id: '2001', parentAccount: null },
      [`${TERM}/schedules/unlisted`]: { enrollmentStudentKey: null },
      'parents/parent_of_applicant': { children: ['applicant_s37'] },
    });
  });

  test.each([
    ['before anybody is signed in', () => documentsFor(null, PROJECT)],
    ['as a guest', () => account('guest')],
  ])('%s, one finds only what the school tells everybody', async (_case, open) => {
    const found = await allowed(Object.keys(school), readOrList(open()));
    expect(found.filter((kind) => !kind.startsWith('stores/'))).toEqual([
      'academics_shift/*',
      'campus/*',
      'campus/*/training_levels/*',
      'campus/*/training_programs/*',
      'public_holiday/*',
      'testing_options/*',
    ]);
    const ofSchool = Object.keys(school).filter((path) => path.startsWith('stores/'));
    const ofPeople = await allowed(
      ofSchool.filter((path) => /(student|parent|applicant)_\w*\d/.test(JSON.stringify(school[path]))),
      readOrList(open()),
    );
    expect(ofPeople).toEqual([]);
  });

  const inClass = [
    'academic_year/*/schedules/*/attendance/*/students/*',
    'academic_year/*/schedules/*/materials/*/liked/*',
    'institute_training_level_batch/*/students/*',
    'students/*',
  ];
  test.each([
    ['a guest', 'guest', []],
    ['somebody who has just registered as a parent', 'new_parent', ['students/*']],
    ['a parent whose only child is an applicant', 'parent_of_applicant', ['students/*']],
    ['a classmate', 'student_1002', inClass],
    ['another parent', 'parent_2', inClass],
    [
      'a lecturer',
      'lecturer_t003',
      ['academic_year/*/schedules/*/students/*', 'academics_major_admission/*', ...inClass],
    ],
  ])('%s finds little of a student, and changes nothing', async (_who, uid, kinds) => {
    const ofRithy = Object.keys(school).filter((path) => path.includes('1001'));
    const cloud = account(uid);
    expect(await allowed(ofRithy, (path) => cloud.get({ $ref: path }, 'server'))).toEqual([...kinds].sort());
    const change = (path: string) => cloud.send({ update: { $ref: path }, fields: { changed: true } });
    expect(await allowed(ofRithy, change)).toEqual([]);
  });

  // Each pair differs in who writes it, or in what makes it forbidden.
  const set = ($ref: string, fields: object): Write => ({ set: { $ref }, fields, merge: true });
  const change = ($ref: string, fields: object): Write => ({ update: { $ref }, fields });
  const MATHS = `${TERM}/schedules/class_math_8a`;
  const LISTED = 'students/student_1004/student_work/class_math_8a';
  const LESSON = `${MATHS}/materials/assigned_lesson_math_8a_01`;
  const SCIENCE = `${TERM}/schedules/class_science_8a`;
  const GRADE = 'grade_sheet_movements/sheet_math_8a_202603/grade_sheet_students/student_1001_sheet_math_8a_202603';
  const MOVEMENT = 'stores/lrd_school/student_attendance_movement/a';
  const ENTRY = Object.keys(school).find((path) => path.startsWith('stores/lrd_school/time_attendance/')) ?? '';
  const confirmed = (create_by: string, scheduleKey: string, academicYearKey = 'school_year_12') => ({
    create_by,
    scheduleKey,
    academicYearKey,
    batchKey: 'batch_8a',
  });
  const mark = (studentKey: string, created_by: string) => ({
    studentKey,
    created_by,
    checkInStatus: { key: 1 },
    termKey: 'school_year_12',
    scheduleKey: 'class_math_8a',
  });
  const work = (key: string, by: string, more: object = {}) => ({
    key,
    termKey: 'school_year_12',
    classKey: 'class_math_8a',
    created_byRef: documentRef('students', by),
    ...more,
  });
  /** The author of a post, with the name that pages show. */
  const named = (key: string, as = key) => {
    const { full_name } = school[`students/${as}`] ?? school[`employees/${as}`] ?? school[`parents/${as}`] ?? {};
    return { key, full_name };
  };
  const room = (from: string, as = from) => ({ lastChat: { senderKey: from }, receiver: named(from, as) });
  const leave = (studentKey: string, decision: number) => ({
    studentKey,
    parentKey: 'parent_1',
    request_status: { key: decision },
    approval: { key: decision },
  });
  const likes = ((school[LESSON]?.likeData ?? []) as readonly string[]).filter((uid) => uid !== 'student_1002');
  const groupWork = Object.values(school).find(({ isGroup, classKey }) => isGroup && classKey === 'class_math_8a');
  const grouped = String(groupWork?.key);
  const applicant = { serial_id: 'S41', trx_id: null };
  const registration = { student: { key: 'applicant' }, unique_code: 'soklong2015male', isPaid: { key: 2 } };

  test.each<[who: string, what: string, isAllowed: boolean, ...writes: Write[]]>([
    [
      'student_1002',
      'writes to a classmate',
      true,
      set('students/student_1001/chat_rooms/student_1002/chats/a', { senderKey: 'student_1002' }),
    ],
    [
      'student_1002',
      'writes as somebody else',
      false,
      set('students/student_1001/chat_rooms/student_1002/chats/b', { senderKey: 'student_1001' }),
    ],
    [
      'student_1003',
      "writes in other people's chat",
      false,
      set('students/student_1001/chat_rooms/student_1002/chats/c', { senderKey: 'student_1003' }),
    ],
    [
      'student_1002',
      "stands in a classmate's chats",
      true,
      set('students/student_1001/chat_rooms/student_1002', room('student_1002')),
    ],
    [
      'student_1002',
      "stands there under the teacher's name",
      false,
      set('students/student_1001/chat_rooms/student_1002', room('student_1002', 'lecturer_t001')),
    ],
    [
      'parent_2',
      "writes to somebody else's child",
      false,
      set('students/student_1001/chat_rooms/parent_2/chats/a', { senderKey: 'parent_2' }),
    ],
    ['student_1002', 'posts', true, set(`${MATHS}/discussion/a`, { created_by: named('student_1002') })],
    [
      'student_1002',
      "posts under the teacher's name",
      false,
      set(`${MATHS}/discussion/d`, { created_by: named('student_1002', 'lecturer_t001') }),
    ],
    [
      'student_1011',
      'posts in a class that they do not attend',
      false,
      set(`${MATHS}/discussion/f`, { created_by: named('student_1011') }),
    ],
    ['lecturer_t001', 'posts', true, set(`${MATHS}/discussion/g`, { created_by: named('lecturer_t001') })],
    [
      'student_1002',
      'comments on a lesson',
      true,
      set(`${LESSON}/comments/a`, { created_by: 'student_1002', studentData: named('student_1002') }),
    ],
    [
      'student_1002',
      "comments on a lesson under the teacher's name",
      false,
      set(`${LESSON}/comments/b`, { created_by: 'student_1002', studentData: named('student_1002', 'lecturer_t001') }),
    ],
    ['parent_1', 'posts', false, set(`${MATHS}/discussion/e`, { created_by: named('parent_1') })],
    [
      'student_1002',
      'posts as the teacher',
      false,
      set(`${MATHS}/discussion/b`, { created_by: { key: 'lecturer_t001' } }),
    ],
    ['guest', 'posts', false, set(`${MATHS}/discussion/c`, { created_by: { key: 'guest' } })],
    [
      'student_1002',
      'likes a lesson',
      true,
      change(`${MATHS}/materials/assigned_lesson_math_8a_01`, { likeData: arrayUnion('student_1002') }),
    ],
    [
      'student_1002',
      "adds somebody else's like",
      false,
      change(`${MATHS}/materials/assigned_lesson_math_8a_01`, { likeData: arrayUnion('student_1011') }),
    ],
    [
      'student_1002',
      'likes a lesson a hundred times',
      false,
      change(LESSON, { likeData: [...likes, ...Array.from({ length: 100 }, () => 'student_1002')] }),
    ],

    ['lecturer_t001', 'gives a lesson', true, set(`${MATHS}/materials/a`, { created_by: 'lecturer_t001' })],
    ['student_1002', 'gives a lesson', false, set(`${MATHS}/materials/b`, { created_by: 'student_1002' })],
    [
      'lecturer_t001',
      'gives a lesson to a class in which they assist',
      true,
      set(`${SCIENCE}/materials/a`, { created_by: 'lecturer_t001' }),
    ],
    [
      'lecturer_t003',
      "gives a lesson to a colleague's class",
      false,
      set(`${MATHS}/materials/c`, { created_by: 'lecturer_t003' }),
    ],
    [
      'lecturer_t003',
      "deletes a colleague's lesson",
      false,
      { delete: { $ref: `${MATHS}/materials/assigned_lesson_math_8a_02` } },
    ],
    ['lecturer_t003', "changes a colleague's grade", false, set(GRADE, { point: 1, created_by: 'lecturer_t003' })],
    [
      'lecturer_t001',
      'grades',
      true,
      set(GRADE, { point: 9, created_by: 'lecturer_t001' }),
      set(`${MATHS}/grade_sheet_students/a`, { point: 9, created_by: 'lecturer_t001' }),
    ],
    [
      'lecturer_t003',
      "takes the copy of a colleague's lesson into the own class",
      false,
      change('academic_year/school_year_12/lessons/assigned_lesson_math_8a_02', { classKey: 'class_science_8a' }),
    ],
    ['parent_1', 'gives homework', false, set(`${MATHS}/classwork/b`, { created_by: 'parent_1' })],
    [
      'student_1002',
      'checks in',
      true,
      set(`${MATHS}/attendance/new/students/student_1002`, mark('student_1002', 'student_1002')),
      set(`${TERM}/student_attendance/new_student_1002`, mark('student_1002', 'student_1002')),
      set('students/student_1002/schedules/class_math_8a/attendance/new', mark('student_1002', 'student_1002')),
    ],
    [
      'student_1002',
      'checks a friend in',
      false,
      set(`${MATHS}/attendance/new/students/student_1003`, mark('student_1003', 'student_1002')),
    ],
    [
      'student_1002',
      "puts the own mark into a friend's place",
      false,
      set(`${MATHS}/attendance/new/students/student_1003`, mark('student_1002', 'student_1002')),
    ],
    [
      'student_1002',
      "puts the own mark into a friend's place below the term",
      false,
      set(`${TERM}/student_attendance/new_student_1003`, mark('student_1002', 'student_1002')),
    ],
    [
      'student_1002',
      'answers the questions of a lesson',
      true,
      set(`${MATHS}/lesson_exercises/student_1002_a`, { studentKey: 'student_1002' }),
    ],
    [
      'student_1002',
      "puts the own answers into a friend's place",
      false,
      set(`${MATHS}/lesson_exercises/student_1003_a`, { studentKey: 'student_1002' }),
    ],
    [
      'lecturer_t003',
      "marks a student of a colleague's class",
      false,
      set(`${MATHS}/attendance/new/students/student_1005`, mark('student_1005', 'lecturer_t003')),
    ],
    [
      'lecturer_t001',
      'marks a student',
      true,
      set(`${MATHS}/attendance/new/students/student_1004`, mark('student_1004', 'lecturer_t001')),
    ],
    [
      'student_1004',
      'changes what the lecturer marked',
      false,
      set(`${MATHS}/attendance/new/students/student_1004`, mark('student_1004', 'student_1004')),
    ],

    ['lecturer_t001', 'confirms attendance', true, set(MOVEMENT, confirmed('lecturer_t001', 'class_math_8a'))],
    [
      'lecturer_t001',
      'confirms that of a class in which they assist, of students who began in another year or in none',
      true,
      set(`${MOVEMENT}b`, confirmed('lecturer_t001', 'class_science_8a', 'school_year_11')),
      set(`${MOVEMENT}e`, { ...confirmed('lecturer_t001', 'class_science_8a'), academicYearKey: undefined }),
    ],
    [
      'lecturer_t003',
      "confirms that of a colleague's class",
      false,
      set(`${MOVEMENT}c`, confirmed('lecturer_t003', 'class_math_8a')),
    ],
    [
      'lecturer_t003',
      "confirms the own class under a colleague's subject",
      false,
      set(`${MOVEMENT}c`, {
        ...confirmed('lecturer_t003', 'class_science_8a'),
        schedule_subjectKey: 'class_subject_math_8a',
      }),
    ],
    [
      'lecturer_t003',
      'moves it there from the own class',
      false,
      set(`${MOVEMENT}d`, confirmed('lecturer_t003', 'class_science_8a')),
      change(`${MOVEMENT}d`, { scheduleKey: 'class_math_8a' }),
    ],
    ['lecturer_t003', 'changes what a colleague confirmed', false, change(MOVEMENT, { remark: null })],
    [
      'lecturer_t001',
      'enters a student as absent',
      true,
      set('stores/lrd_school/time_attendance/a', { create_by: 'lecturer_t001' }),
      set('students/student_1001/time_attendance/a', { create_by: 'lecturer_t001' }),
    ],
    ['lecturer_t003', 'corrects the remark of an entry', true, change(ENTRY, { remark: null, remarkKey: '' })],
    ['lecturer_t003', 'makes it that of another student', false, change(ENTRY, { studentKey: 'student_1002' })],

    ['student_1002', 'hands in', true, set('students/student_1002/files/a', work('a', 'student_1002'))],
    [
      'student_1002',
      'grades the own work',
      false,
      set('students/student_1002/files/a', work('a', 'student_1002', { grade: 10 })),
    ],
    [
      'student_1002',
      "hands in somebody else's work",
      false,
      set('students/student_1001/files/a', work('assigned_work_math_8a_01', 'student_1002')),
    ],
    [
      'student_1002',
      'hands in for the group',
      true,
      set(`students/student_1001/files/${grouped}`, work(grouped, 'student_1002')),
    ],
    [
      'student_1002',
      "replaces a classmate's own work by naming the group's",
      false,
      set('students/student_1001/files/assigned_work_math_8a_01', work(grouped, 'student_1002')),
    ],
    [
      'student_1011',
      'hands in for a group of another class',
      false,
      set(`students/student_1001/files/${grouped}`, work(grouped, 'student_1011')),
    ],
    [
      'student_1002',
      'hands in for the group as another one',
      false,
      set(`students/student_1001/files/${grouped}`, work(grouped, 'student_1001')),
    ],

    [
      'student_1002',
      'lists the work of the group',
      true,
      set(LISTED, { key: 'class_math_8a', ref: documentRef(MATHS) }),
    ],
    [
      'student_1002',
      'lists it in another place',
      false,
      set(LISTED, { key: 'class_math_8a', ref: documentRef(SCIENCE) }),
    ],

    ['parent_1', 'chooses another payment plan', true, set('students/student_1001/invoices/a', { isPaid: { key: 2 } })],
    ['parent_1', 'writes a paid invoice', false, set('students/student_1001/invoices/b', { isPaid: { key: 1 } })],
    ['parent_1', 'marks an invoice as paid', false, change('students/student_1001/invoices/a', { isPaid: { key: 1 } })],
    ['parent_2', "deletes another family's invoice", false, { delete: { $ref: 'students/student_1001/invoices/a' } }],
    ['parent_1', 'asks for leave', true, set('permissions/a', leave('student_1001', 1))],
    ['parent_1', 'grants it as well', false, set('permissions/b', leave('student_1001', 2))],
    ['parent_1', "asks for another family's child", false, set('permissions/c', leave('student_1002', 1))],
    [
      'parent_1',
      "stores a request with another family's child",
      false,
      set('students/student_1002/permissions/a', leave('student_1001', 1)),
    ],

    [
      'student_1002',
      'changes the password',
      true,
      change('student_accounts/student_1002', { changePassword_by: 'student_1002' }),
      set('student_accounts/student_1002/change_password/a', { changePassword_by: 'student_1002' }),
      set('change_password/a', { changePassword_by: 'student_1002' }),
    ],
    [
      'student_1002',
      'changes the own account otherwise',
      false,
      change('student_accounts/student_1002', { trx_id: '1001' }),
    ],
    [
      'guest',
      'stores something among the changed passwords',
      false,
      set('change_password/b', { changePassword_by: 'guest' }),
    ],
    [
      'guest',
      'stores something in a place of their own',
      false,
      set('a/b/c/d/change_password/a', { changePassword_by: 'guest' }),
    ],
    ['student_1002', 'becomes a lecturer', false, set('employees/student_1002', { code: 'T009' })],
    ['student_1002', 'changes the own photo', true, change('students/student_1002', { fileUrl: 'photo' })],
    [
      'student_1002',
      'goes up a grade',
      false,
      change('students/student_1002', { program_academic: { key: 'grade_9' } }),
    ],
    [
      'new_parent',
      'adds a child',
      true,
      change('parents/new_parent', { children: arrayUnion('student_1001') }),
      change('students/student_1001', { parentAccount: arrayUnion('new_parent') }),
    ],
    ['imported_parent', 'signs in', true, change('parents/imported_parent', { deviceUser: {} })],
    [
      'imported_parent',
      'adds an imported child',
      true,
      change('parents/imported_parent', { children: arrayUnion('imported') }),
      change('students/imported', { parentAccount: arrayUnion('imported_parent') }),
    ],
    [
      'parent_2',
      'makes the list of children another thing',
      false,
      change('parents/parent_2', { children: { student_1001: true } }),
    ],
    [
      'new_parent',
      "takes the own name out of the child's record",
      false,
      change('students/student_1001', { parentAccount: arrayRemove('new_parent') }),
    ],
    [
      'new_parent',
      'adds a child unseen',
      false,
      change('parents/new_parent', { children: arrayUnion('student_1002') }),
    ],
    ['parent_2', 'makes up a child', false, change('parents/parent_2', { children: arrayUnion('nobody') })],
    [
      'parent_2',
      'makes another one the parent',
      false,
      change('students/student_1001', { parentAccount: arrayUnion('parent_3') }),
    ],
    ['stranger', 'registers as a parent', true, set('parents/stranger', { children: [] })],
    ['another_stranger', 'registers with a child', false, set('parents/another_stranger', { children: ['nobody'] })],
    [
      'guest',
      'counts a film as seen',
      true,
      change('stores/lrd_school/school_videos/video_pythagoras', { total_views: increment(1) }),
    ],
    [
      'guest',
      'counts it a thousand times',
      false,
      change('stores/lrd_school/school_videos/video_pythagoras', { total_views: increment(1000) }),
    ],
    ['stranger', 'registers as a student', false, set('students/stranger', { trx_id: '1013' })],
    [
      'stranger',
      'takes a number without registering',
      false,
      change('testing_options/general', { serial_number: increment(1) }),
    ],
    ['applicant', 'registers as paid', false, set('testing/a', { ...registration, isPaid: { key: 1 } })],
    [
      'applicant',
      'blocks a name for ever',
      false,
      set('testing/a', { ...registration, create_date: new Date(2100, 0) }),
    ],
    [
      'applicant',
      'registers for a test',
      true,
      change('testing_options/general', { serial_number: increment(1) }),
      set('students/applicant', applicant),
      set('testing/a', { ...registration, create_date: SERVER_TIME }),
      set('student_accounts/applicant', { trx_id: null }),
    ],
    ['applicant_s40', 'takes the test again', false, change('testing/testing_s40', { used: false })],
    [
      'applicant_s37',
      'begins one that the office has registered',
      true,
      change('testing/office', { isTakingTest: true }),
    ],
    [
      'applicant_s40',
      'gets another test',
      false,
      set('testing/b', { student: { key: 'applicant_s40' }, used: false, isPaid: { key: 2 } }),
    ],
    ['applicant', 'becomes a student', false, change('students/applicant', { trx_id: '1013' })],
  ])('%s %s: %p', async (who, _what, isAllowed, ...writes) => {
    expect(await isRefused(account(who).send(...writes))).toBe(!isAllowed);
  });

  test('who hands in for a group learns whose copy is graded already, and no grade of other groups', async () => {
    const copy = (student: string, key = grouped) => ({
      $ref: `students/${student}/student_work/class_math_8a/classwork/${key}`,
    });
    const fields = (by: string, grade?: number) => ({ ...work(grouped, by), grade });
    await documentsFor('owner', PROJECT).write(
      { set: copy('student_1001'), fields: fields('student_1002', 8) },
      { set: copy('student_1002'), fields: fields('student_1002', 8) },
      { set: copy('student_1003'), fields: fields('student_1003') },
    );
    const reads = async (who: string, student: string, key?: string) =>
      !(await isRefused(account(who).get(copy(student, key), 'server')));
    expect(await reads('student_1002', 'student_1001')).toBe(true);
    expect(await reads('student_1003', 'student_1001')).toBe(false);
    expect(await reads('student_1004', 'student_1001')).toBe(false);
    // Somebody who has come from another group.
    expect(await reads('student_1002', 'student_1003')).toBe(true);
    expect(await reads('student_1002', 'student_1001', 'not_handed_in')).toBe(true);
  });

  test('families list only their own classes, and only students of a class and lecturers see its meetings', async () => {
    const lists = (who: string, collection: string, ...where: NonNullable<Query['where']>) =>
      isRefused(account(who).find({ collection, where }, 'server')).then((refused) => !refused);
    const classes = 'academic_year/school_year_12/schedules';
    expect(await lists('lecturer_t001', classes)).toBe(true);
    for (const who of ['student_1001', 'parent_1']) {
      expect(await lists(who, classes)).toBe(false);
      expect(await lists(who, classes, ['enrollmentStudentKey', 'array-contains', 'student_1001'])).toBe(true);
    }
    expect(await lists('student_1001', `${MATHS}/link_zoom`)).toBe(true);
    expect(await lists('student_1009', `${MATHS}/link_zoom`)).toBe(false);
    expect(await lists('parent_1', `${MATHS}/link_zoom`)).toBe(false);
    expect(await lists('lecturer_t001', `${MATHS}/link_zoom`)).toBe(true);
    // A class that lists nobody is open to the whole school.
    expect(await lists('student_1009', `${TERM}/schedules/unlisted/link_zoom`)).toBe(true);
  });

  test('a guest learns when somebody whom they know has registered, and nothing else', async () => {
    const { get, find } = account('guest');
    const search = (collection: string, where: Query['where'] = []) =>
      isRefused(find({ collection, where, limit: 1 }, 'server'));
    expect(await isRefused(get(registeredRef('soklong2015male'), 'server'))).toBe(false);
    expect(await search('testing_registered')).toBe(true);
    expect(await search('testing', [['unique_code', '==', 'soklong2015male']])).toBe(true);
  });

  test('journeys hear what the rules refuse, though the local cloud does it', async () => {
    const engine = new Engine();
    engine.startOver(sampleSchool());
    engine.rules = new AccessRules(engine);
    const { accounts, get, send } = createDevice(engine);
    await accounts.signIn('1001@school.test', 'classroom');
    const own = { $ref: 'students/student_1001' };
    await get(own, 'server');
    await send({ update: own, fields: { fileUrl: 'photo' } });
    expect(await engine.rules.refusals()).toEqual([]);
    await send({ update: own, fields: { trx_id: '1002' } });
    expect(await engine.rules.refusals()).toEqual([
      expect.stringMatching(/^student_1001: update students\/student_1001 \(trx_id\): ./),
    ]);
  });

  // No emulator of these rules is at hand. They are in the same language, so files are tried as if they were documents.
  // Storing over a file asks for `create`, and only a change of what is noted about it for `update`.
  test('files belong to whoever stored them', async () => {
    const rules = readFileSync('storage.rules', 'utf8')
      .replace('firebase.storage', 'cloud.firestore')
      .replace('/b/{bucket}/o', '/databases/{bucket}/documents')
      .replace(/\b(file|resource)\.(metadata|size)/g, '$1.data.$2')
      .replace(/allow update:[^;]*;/, '')
      .replace('allow create:', 'allow create, update:');
    await setRules('demo-files', rules);
    const device = (uid: string) => documentsFor({ sub: uid, email: '' }, 'demo-files');
    const [own, other, nobody] = [device('own'), device('other'), documentsFor(null, 'demo-files')];
    const store = (cloud: Documents, $ref: string, owner: string, size = 1) =>
      cloud.send({ set: { $ref }, fields: { metadata: { owner }, size } });
    const photo = 'photo/202701010800face.jpg';
    const plan = 'classroom_resources/plan.pdf';
    await documentsFor('owner', 'demo-files').send({ set: { $ref: plan }, fields: { size: 1 } });
    for (const [what, isAllowed, act] of [
      ['nobody stores', false, () => store(nobody, photo, 'own')],
      ['one stores as another', false, () => store(other, photo, 'own')],
      ['one stores where only the school does', false, () => store(own, 'news/fair.jpg', 'own')],
      ['one stores a film of a gigabyte', false, () => store(own, 'photo/film.mp4', 'own', 10 ** 9)],
      ['one stores', true, () => store(own, photo, 'own')],
      ['a second try', true, () => store(own, photo, 'own')],
      ['one replaces it by a film of a gigabyte', false, () => store(own, photo, 'own', 10 ** 9)],
      ['another one replaces it', false, () => store(other, photo, 'other')],
      ["one replaces the office's", false, () => store(own, plan, 'own')],
      ['another one asks for its address', false, () => other.get({ $ref: photo }, 'server')],
      ['another one asks what there is', false, () => other.find({ collection: 'photo' }, 'server')],
      ['another one deletes it', false, () => other.send({ delete: { $ref: photo } })],
      ['another one asks for a small copy', true, () => other.get({ $ref: 'chat/images/thumbs/a.jpg' }, 'server')],
      ['one asks for its address', true, () => own.get({ $ref: photo }, 'server')],
      ['one deletes it', true, () => own.send({ delete: { $ref: photo } })],
    ] as const) {
      expect({ [what]: !(await isRefused(act())) }).toEqual({ [what]: isAllowed });
    }
  });

  test('others see who is online, and only the person says so, in a word', () => {
    const { $person } = JSON.parse(readFileSync('database.rules.json', 'utf8')).rules.status;
    const isAllowed = (way: '.read' | '.write', auth: { readonly uid: string } | null): boolean =>
      new Function('auth', '$person', `return ${$person[way]}`)(auth, 'student_1001');
    const people = [null, { uid: 'guest' }, { uid: 'student_1001' }];
    expect(people.map((auth) => isAllowed('.read', auth))).toEqual([false, true, true]);
    expect(people.map((auth) => isAllowed('.write', auth))).toEqual([false, false, true]);
    const isStatus = new Function('newData', `return ${$person.status['.validate']}`);
    const texts = ['online', 'a novel '.repeat(1000)];
    expect(texts.map((text) => isStatus({ isString: () => true, val: () => text }))).toEqual([true, false]);
  });
});
