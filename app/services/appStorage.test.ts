/*
 * Runs the app's storage module against the real platform storage and reads back what it kept,
 * partly through the module's own getters and partly as raw text. The tests share one store, so
 * its known keys are removed before each of them. They cover values that plain JSON would lose,
 * damaged records, values that must survive a later write, and what remains after signing out.
 */
import { storage } from '@/platform/storage';
import { documentRef, geoPoint } from '@/platform/cloud/values';
import * as appStorage from './appStorage';

const PROFILE = '@storage_trevolk_classroom_account';
/**
 * A key missing from this list would neither be emptied between tests nor be noticed after signing
 * out. The '5' is where the topics of term 5 are kept.
 */
const everything = ['ADMISSION', 'ACADEMIC_YEAR', 'NEW_ANNOUNCEMENT', 'INITIAL_ROUTE', 'testClock', PROFILE, '5'];
const grade7 = { key: 'grade_7', admissionKey: 'admission_7' };
const grade8 = { key: 'grade_8', admissionKey: 'admission_8' };

beforeEach(() => storage.remove(...everything, ...Object.values(appStorage.StorageType)));

test('a kept profile still has its dates, references and points', async () => {
  // The date, the reference and the point must come back as such and not as plain text or objects.
  // The undefined email may get lost, since toEqual takes undefined and missing as the same.
  const profile = {
    key: 'student_1001',
    dob: new Date(1767225600000),
    currentLessonRef: documentRef('resource_programs', 'english'),
    assessment: { at: geoPoint(11.55, 104.92) },
    email: undefined,
  };
  await appStorage.setStudentProfile(profile);
  expect(await appStorage.getStudentProfile()).toEqual(profile);
});

test('a new device has nothing, and a damaged record counts as nothing', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  expect(await appStorage.getStudentProfile()).toBeNull();
  expect(await appStorage.getLoginType()).toBeNull();
  expect(await appStorage.getTopics('term_1')).toEqual([]);
  expect(await appStorage.getCountDownClock()).toBe(0);

  // Both records break off in the middle of a string, so parsing them fails. The getters must then
  // answer as on a new device instead of throwing.
  await storage.set(PROFILE, '{"key": "stu');
  await storage.set('ADMISSION', '{"key": "adm');
  expect(await appStorage.getStudentProfile()).toBeNull();
  expect(await appStorage.getAdmission()).toEqual({ admission: null, academicYear: null });
});

test('an admission without a year leaves the stored year', async () => {
  await appStorage.setAdmission(grade7, null);
  expect(await appStorage.getAdmission()).toEqual({ admission: grade7, academicYear: null });
  await appStorage.setAdmission(null, { key: 'year_12' });
  // Here the year is left out, whereas the first call passed null. The year_12 stored in between
  // has to survive.
  await appStorage.setAdmission(grade8);
  expect(await appStorage.getAdmission()).toEqual({ admission: grade8, academicYear: { key: 'year_12' } });
  expect(await storage.get('ACADEMIC_YEAR')).toBe('{"key":"year_12"}');
});

test('the first route is told once', async () => {
  // The setter reports through a callback that it has finished, so a promise is wrapped around it.
  // Reading earlier could miss the route.
  await new Promise<void>((done) => appStorage.setInitialRoute('PARENT_MAIN_TAB', done));
  expect(await appStorage.getInitialRoute()).toBe('PARENT_MAIN_TAB');
  expect(await appStorage.getInitialRoute()).toBeNull();
});

test('signing out forgets the account and keeps what belongs to the device', async () => {
  await appStorage.setStudentProfile({ key: 'student_1001' });
  await appStorage.setLoginType({ loginType: 'STUDENT', TEXT: 'Student Account' });
  await appStorage.setAdmission(grade7, { key: 'year_12' });
  await appStorage.setNewAnnouncement('fair');
  await appStorage.setLanguage('kh');
  await appStorage.setTopics(5, ['math_8a']);

  await appStorage.clearStudentStorage();

  const left = await Promise.all([...everything, ...Object.values(appStorage.StorageType)].map(storage.get));
  // The order follows the list of keys: the topics under '5' come before the language, whose key
  // is among the StorageType values.
  expect(left.filter(Boolean)).toEqual(['["math_8a"]', 'kh']);
  // Two children are written at the same moment, and clearTopics is given no keys. It has to find
  // both of them, and also the '5' that outlived signing out.
  await Promise.all(['child_1', 'child_2'].map((child) => appStorage.setTopics(child, ['math_5b'])));
  await appStorage.clearTopics();
  expect(await Promise.all(['5', 'child_1', 'child_2'].map(appStorage.getTopics))).toEqual([[], [], []]);
});
