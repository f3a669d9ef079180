import { LOGIN_TYPE_OBJ } from '@/foundation/appConfig';
import { setLoginType, setStudentProfile } from '@/services/appStorage';
import type { Account, ClassSchedule, Fields } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { clearAlerts } from '@/platform/alerts/memory';
import { cloud, type Query } from '@/platform/cloud';
import { school } from '@/platform/cloud/memory';
import { until } from '@/platform/cloud/until';
import { documentRef } from '@/platform/cloud/values';
import { createStores } from '.';
import { LecturerStore } from './lecturer';

export { until };

/** Stores documents by their paths, as the school or another device would. */
export const put = (documents: Readonly<Record<string, object>>, by = cloud) =>
  by.write(...Object.entries(documents).map(([$ref, fields]) => ({ set: { $ref }, fields })));

export const read = async (path: string) => (await cloud.get(documentRef(path), 'server')).fields;

export async function list(collection: string): Promise<readonly Fields[]> {
  const query: Query = { collection };
  return (await cloud.find(query, 'server')).documents.map(({ fields }) => fields);
}

/** Waits until the device follows topics, and gives those of the list that it does. */
export async function followedOf(...topics: readonly string[]): Promise<readonly string[]> {
  const heard = new Set<string>();
  const release = cloud.push.onMessage(({ data }) => heard.add(data?.title ?? ''));
  await until(() => {
    for (const topic of topics) school.push(topic, { data: { title: topic } });
    return heard.size > 0;
  });
  release();
  return [...heard];
}

/** Records where the code under test navigates. `cover(true)` is as if another page lay on top of the main tabs. */
export function createNavigation() {
  const opened: string[] = [];
  const waiting = new Set<() => void>();
  let isCovered = false;
  const go = (name: string) => void opened.push(name);
  const navigation = {
    navigate: go,
    push: go,
    replace: go,
    replaceFrom: (_pages: unknown, name: string) => go(name),
    reset: ({ routes }: { routes: { name: string }[] }) => go(`only ${routes[0]?.name}`),
    goBack: () => go('back'),
    canGoBack: () => true,
    whenOnTabs(act: () => void) {
      if (isCovered) waiting.add(act);
      else act();
      return () => waiting.delete(act);
    },
  };
  function cover(covers: boolean) {
    isCovered = covers;
    if (covers) return;
    waiting.forEach((act) => act());
    waiting.clear();
  }
  return { ...(navigation as Navigation), opened, cover };
}

/** The stores with that of the lecturers, which comes with their pages. */
export function createLecturer() {
  const stores = createStores();
  return Object.assign(stores, { lecturer: new LecturerStore(stores) });
}

/** Starts the app for a person who is signed in. */
export function openApp(account: Account & { readonly key: string }) {
  const { student } = createStores();
  student.uid = account.key;
  student.account = account;
  return student;
}

/** Makes a device that a student has used before, right after the start of the app. */
export async function createStudent(profile: Fields = {}) {
  clearAlerts();
  const user = await cloud.accounts.signUp(`${Math.random()}@school.test`, 'classroom');
  const student = { key: user.uid, full_name: 'Sovann Rithy', trx_id: '1001', ...profile };
  await put({ [`students/${user.uid}`]: student });
  await setStudentProfile(student);
  await setLoginType(LOGIN_TYPE_OBJ.STUDENT);
  return { uid: user.uid, user, stores: createStores(), navigation: createNavigation() };
}

export const year = { key: 'year_2026' };

/** A class of this year. */
export const schoolClass = (key: string, more?: Partial<ClassSchedule>): ClassSchedule => ({
  key,
  academicYear: year,
  ...more,
});

export const classPath = (key: string) => `academic_year/${year.key}/schedules/${key}`;
