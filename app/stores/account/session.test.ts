import { getLoginType, getStudentProfile, noteExamStart, setAdmission, setLoginType } from '@/services/appStorage';
import type { LessonComment } from '@/foundation/records';
import { anonymousRef, configRef } from '@/foundation/refs/cloudRefs';
import { SCHOOL } from '@/foundation/schoolFlavours';
import { alert, alertQueue, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { cloud, createDevice, documentRef, school } from '@/platform/cloud/memory';
import { createStores } from '..';
import { createStudent, followedOf, put, read, until } from '../testKit';

const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000);

describe('a guest', () => {
  const guests = async () => (await cloud.find(anonymousRef(), 'server')).documents;

  test('has one account, also when the school lost it or its record', async () => {
    const { student } = createStores();
    await student.signInAnonymous();
    const [first, ...others] = await guests();
    expect(others).toEqual([]);
    expect(first).toMatchObject({ fields: { key: first?.id, email: expect.stringMatching(/^\w{15}@school\.test$/) } });
    await student.signInAnonymous();
    expect(await guests()).toEqual([first]);

    school.accounts.delete(first!.id);
    await until(async () => !(await cloud.accounts.currentUser()));
    await student.signInAnonymous();
    const [second, ...more] = await guests();
    expect(more).toEqual([]);
    expect(second?.fields.email).toBe(first?.fields.email);

    await cloud.write({ delete: documentRef('anonymous', second!.id) });
    await student.signInAnonymous();
    await until(async () => (await guests()).length > 0);
    expect(await guests()).toEqual([second]);
  });

  test('hears nothing that is meant for somebody whose sign-in broke off', async () => {
    await cloud.accounts.signUp('broken@school.test', 'classroom');
    await cloud.push.subscribe('somebody');
    await createStores().student.signInAnonymous();
    expect(await followedOf('somebody', SCHOOL.key)).toEqual([SCHOOL.key]);
  });

  test('does not take the place of who may be signing in in another tab', async () => {
    const { student } = createStores();
    await student.signInAnonymous();
    await setLoginType({ loginType: 'STUDENT' });
    const signIn = jest.spyOn(school.accounts, 'signIn');
    await student.signInAnonymous();
    expect(signIn).not.toHaveBeenCalled();
    signIn.mockRestore();
    await setLoginType(null);
  });

  test('goes on without a connection, but a new device says that there is none', async () => {
    await cloud.setLine(false);
    const done = jest.fn();
    await createStores().student.signInAnonymous(done);
    expect(done).toHaveBeenCalledTimes(1);
    await cloud.accounts.signOut();
    await expect(createStores().student.signInAnonymous()).rejects.toMatchObject({ code: 'offline' });
    await cloud.setLine(true);
  });
});

describe('a student', () => {
  test.each([
    { started: 49, isDEZ: false, opens: 'PLACEMENT_TEST_STUDENT' },
    { started: 51, isDEZ: false, opens: undefined },
    { started: 51, isDEZ: true, opens: 'TESTING' },
  ])('whose test began $started minutes ago (DEZ: $isDEZ) goes on in $opens', async ({ started, isDEZ, opens }) => {
    const placementTest = { startDate: minutesAgo(started), isDEZ };
    const { uid, user, stores, navigation } = await createStudent({ placementTest });
    // The device's own clock must not matter.
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
    school.clockOffset = -3_600_000;
    await stores.student.fetchEnvironment(user, navigation);
    clock.mockRestore();
    school.clockOffset = 0;
    if (opens === 'TESTING') pressAlert('OK');
    expect(navigation.opened).toEqual(['only MAIN_TAB', ...(opens ? [opens] : [])]);
    expect((await read(`students/${uid}`))?.placementTest).toEqual(started > 50 && !isDEZ ? null : placementTest);
  });

  test('whose exam was starting when the app was closed finds it open as soon as it has begun', async () => {
    const { uid, user, stores, navigation } = await createStudent();
    await noteExamStart();
    await stores.student.fetchEnvironment(user, navigation);
    expect(navigation.opened).toEqual(['only MAIN_TAB']);
    const schoolExam = { examKey: 'mid-year', urlExam: '/maths/', startDate: new Date() };
    await put({ [`students/${uid}`]: { key: uid, schoolExam } });
    await until(() => navigation.opened.length > 1);
    expect(navigation.opened.at(-1)).toBe('EXAM_SCHOOL');
  });

  test('is asked about an interview once at a time, and the profile follows the school', async () => {
    const { uid, user, stores, navigation } = await createStudent();
    await stores.student.fetchEnvironment(user, navigation);
    const ref = documentRef(`students/${uid}`);
    await cloud.write({ update: ref, fields: { interviewLink: 'https://meet.example/1', full_name: 'Rithy' } });
    await cloud.write({ update: ref, fields: { email: 'r@school.test' } });
    await until(() => stores.student.account.email === 'r@school.test');
    expect(stores.student.account.full_name).toBe('Rithy');
    expect(shownAlerts).toHaveLength(1);
    pressAlert('Cancel');
  });

  test('who has just signed in is asked about an interview once', async () => {
    const { uid, stores, navigation } = await createStudent({ interviewLink: 'https://meet.example/1' });
    stores.student.fetchStudentProfile(uid, navigation);
    await until(() => !!stores.student.unsubscribeAccount);
    pressAlert('Cancel');
    await cloud.get(documentRef(`students/${uid}`), 'server');
    await until(() => stores.student.uid === uid);
    expect(shownAlerts).toHaveLength(1);
    expect(navigation.opened).toEqual(['CLASSROOM_TAB']);
  });

  test('of a programme by the year knows the current term too, and the batch of each programme', async () => {
    const program = (key: string, option: number) => ({
      key,
      admissionKey: key,
      program: { key: 'p', programOption: { key: option } },
    });
    const [year, term] = [{ key: 'year_12' }, { key: 'term_2' }];
    await put({
      [configRef().$ref]: { year, term },
      'academics_major_admission/g8': { key: 'g8', academicYear: year },
    });
    const { uid, stores, navigation } = await createStudent({
      program_academic: program('g8', 1),
      g8: { key: 'batch_8' },
      english: { key: 'batch_e' },
    });
    const { student } = stores;
    await new Promise<void>((done) => student.fetchStudentProfile(uid, navigation, () => done()));
    expect(student).toMatchObject({
      term: year,
      academicYear: year,
      academicTerm: term,
      studentBatch: { key: 'batch_8' },
    });
    await student.changedProgram({
      key: 'english',
      student: { key: uid },
      program_academic: program('english', 2),
      academicYear: term,
    });
    expect(student).toMatchObject({ term, academicTerm: term, studentBatch: { key: 'batch_e' } });
    await cloud.write({ delete: configRef() });
  });

  test('follows the school into a new programme, but keeps one that they chose', async () => {
    const program = (key: string) => ({ key, admissionKey: key });
    const year = { key: 'old_year' };
    const { uid, user, stores, navigation } = await createStudent({ program_academic: program('grade_8') });
    await stores.student.fetchEnvironment(user, navigation);
    await setAdmission(program('grade_8'), year);

    const restart = async (programKey: string) => {
      await put({ [`students/${uid}`]: { key: uid, full_name: 'Rithy', program_academic: program(programKey) } });
      const { student } = createStores();
      await student.fetchEnvironment(user, navigation);
      return student;
    };
    expect(await restart('grade_8')).toMatchObject({ programAcademic: { key: 'grade_8' }, term: year });
    const inGrade9 = await restart('grade_9');
    expect(inGrade9.programAcademic?.key).toBe('grade_9');
    expect(inGrade9.term).not.toEqual(year);

    await inGrade9.changedProgram({ key: 'e', student: { key: uid }, program_academic: program('english') });
    expect((await restart('grade_10')).programAcademic?.key).toBe('english');
  });

  test('comes up without a connection as the device knows them', async () => {
    const { user, stores, navigation } = await createStudent();
    await cloud.setLine(false);
    await stores.student.fetchEnvironment(user, navigation);
    expect(navigation.opened).toEqual(['only MAIN_TAB']);
    expect(stores.student).toMatchObject({ loginType: 'STUDENT', account: { full_name: 'Sovann Rithy' } });
    await cloud.setLine(true);
  });

  test('who started without a connection gets into the exam that is running as soon as there is one', async () => {
    const { uid, user, stores, navigation } = await createStudent();
    await cloud.setLine(false);
    const schoolExam = { examKey: 'mid', classworkKey: 'maths', startDate: new Date(), urlExam: 'exam' };
    await put({ [`students/${uid}`]: { key: uid, full_name: 'Sovann Rithy', schoolExam } }, createDevice(school));
    await stores.student.fetchEnvironment(user, navigation);
    expect(navigation.opened).toEqual(['only MAIN_TAB']);
    await cloud.setLine(true);
    await until(() => navigation.opened.length > 1);
    expect(navigation.opened).toEqual(['only MAIN_TAB', 'EXAM_SCHOOL']);
  });

  test('leaves nothing behind for the next one on the device', async () => {
    const { uid, user, stores, navigation } = await createStudent({ batch: { key: 'b' } });
    const { student, auth, parent } = stores;
    const invoice = { key: 'i', isHeader: true, isEnrollVerify: true, isPaid: { key: 2 }, amount: 90, page_key: 1 };
    await put({ [`students/${uid}/invoices/i`]: invoice });
    await student.fetchEnvironment(user, navigation);
    student.fetchInvoice(uid);
    await until(() => student.totalInvoice === 90);
    student.gradeSheets = [{ key: 'g', monthKey: 202603 }];
    const program = { key: 'grade_8', admissionKey: 'admission' };
    parent.selection = { child: { key: 'child' }, program, batchKey: null, period: null };
    const late = student.fetchGradeTranscript();

    await student.signOut(navigation);
    pressAlert('No');
    expect(student.account.key).toBe(uid);
    await student.signOut(navigation);
    alert('Send failed');
    pressAlert('Yes');
    await until(async () => !student.process && !!(await cloud.accounts.currentUser()));
    await late;
    await put({ [`students/${uid}/invoices/i`]: { ...invoice, amount: 100 } });

    const { stores: _stores, watchers: _watchers, ...fields } = { ...createStores().student };
    const kept = { routeLogin: true, loadingStudent: expect.anything() };
    expect({ ...student }).toMatchObject({ ...fields, ...kept });
    expect(parent.childAccount).toBeNull();
    expect(auth.visit).toBe(1);
    expect(alertQueue.current()).toBeUndefined();
    expect([await getStudentProfile(), await getLoginType()]).toEqual([null, null]);
    expect((await cloud.accounts.currentUser())?.email).toMatch(/^\w{15}@/);
  });
});

test('a parent has their photo after a restart too, and a new one at once', async () => {
  const { uid, user, navigation } = await createStudent();
  await put({ [`parents/${uid}`]: { key: uid, full_name: 'Kong Sreypov', fileUrl: 'old.jpg' } });
  await cloud.write({ delete: documentRef(`students/${uid}`) });
  await setLoginType({ loginType: 'PARENT' });
  const { student } = createStores();
  await student.fetchEnvironment(user, navigation);
  await until(() => student.photoUrl === 'old.jpg');
  student.showPhoto('new.jpg');
  expect([student.photoUrl, student.displayName]).toEqual(['new.jpg', 'Kong Sreypov']);
});

test('an answer that is still being saved holds no sign-out back, and the next person hears nothing of it', async () => {
  const { user, stores, navigation } = await createStudent();
  const { student } = stores;
  await student.fetchEnvironment(user, navigation);
  student.process = true;
  const heard = jest.fn();
  let refuse = () => {};
  const refused = new Promise<never>((_resolve, reject) => (refuse = () => reject(new Error())));
  const slow = jest.spyOn(cloud, 'bring').mockReturnValue(refused);
  const posted = [
    student.onPostComment('post', 'Hello', heard),
    student.postTopicComment({ key: 'c', comment: 'Hello' } as LessonComment, heard),
  ];
  await student.leaveAccount();
  expect(student.uid).toBe('');
  refuse();
  await Promise.all(posted);
  slow.mockRestore();
  expect(heard).not.toHaveBeenCalled();
});

test('whoever signs out gets no more messages here while the guest is on the way', async () => {
  const { uid, stores } = await createStudent();
  await cloud.push.subscribe(uid);
  const slow = jest.spyOn(cloud, 'find').mockReturnValue(new Promise(() => {}));
  void stores.student.leaveAccount();
  await until(async () => (await followedOf(uid, SCHOOL.key)).join() === SCHOOL.key);
  slow.mockRestore();
});

test('a lecturer who signs out while their profile is read is not signed in again by it', async () => {
  const { uid, user, stores, navigation } = await createStudent();
  await cloud.write({ delete: documentRef(`students/${uid}`) });
  await put({ [`employees/${uid}`]: { key: uid, full_name: 'Chan Dara' } });
  await setLoginType({ loginType: 'INSTRUCTOR' });
  const get = cloud.get;
  let answer = () => {};
  const asked = new Promise<void>((resolve) => (answer = resolve));
  const slow = jest.spyOn(cloud, 'get').mockImplementation(async (ref, source) => {
    const found = await get(ref, source);
    if (ref.$ref === `employees/${uid}`) await asked;
    return found as never;
  });
  await stores.student.fetchEnvironment(user, navigation);
  await stores.student.signOutWithoutAlert();
  answer();
  await read(`employees/${uid}`);
  slow.mockRestore();
  expect([stores.student.account, stores.student.teacherAccount, await getStudentProfile()]).toEqual([{}, false, null]);
});

test('a lecturer whose profile is gone is forgotten', async () => {
  const { uid, user, stores, navigation } = await createStudent();
  await cloud.write({ delete: documentRef(`students/${uid}`) });
  await setLoginType({ loginType: 'INSTRUCTOR' });
  await stores.student.fetchEnvironment(user, navigation);
  await until(async () => !(await getStudentProfile()));
  expect(stores.student).toMatchObject({ loginType: null, teacherAccount: false });
  expect(stores.student.account).toEqual({});
  expect(navigation.opened).toEqual(['only MAIN_TAB']);
});
