import { LOGIN_TYPE_OBJ } from '@/foundation/appConfig';
import { setLoginType, setStudentProfile } from '@/foundation/appStorage';
import type { Fields } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { cloud, documentRef } from '@/platform/cloud/memory';
import { clearAlerts } from '@/platform/alerts/memory';
import { createStores } from '.';

/** Writes documents as the school's office does. */
export const put = (documents: Readonly<Record<string, Fields>>) =>
  cloud.write(...Object.entries(documents).map(([path, fields]) => ({ set: documentRef(path), fields })));

export const read = async (path: string): Promise<Fields | null> => (await cloud.get(documentRef(path))).fields;

/** Keeps the way that was taken. */
export function createNavigation() {
  const went: string[] = [];
  const go = (...[name]: readonly unknown[]) => void went.push(String(name));
  const navigation: Navigation = {
    navigate: go,
    push: go,
    replace: go,
    reset: ({ routes }) => void went.push(`only ${routes[0]?.name}`),
    goBack: () => void went.push('back'),
    canGoBack: () => true,
  };
  return { navigation, went };
}

/** A student who used this device before, with the profile that the school has. */
export async function createStudent(profile: Fields = {}) {
  clearAlerts();
  const { uid } = await cloud.accounts.signUp(`${Math.random()}@school.test`, 'classroom');
  const student = { key: uid, full_name: 'Sovann Rithy', trx_id: '1001', ...profile };
  await put({ [`students/${uid}`]: student });
  await setStudentProfile(student);
  await setLoginType(LOGIN_TYPE_OBJ.STUDENT);
  const user = (await cloud.accounts.currentUser())!;
  return { uid, user, stores: createStores(), ...createNavigation() };
}

export async function until(isTrue: () => boolean | Promise<boolean>) {
  for (const end = Date.now() + 4000; !(await isTrue());) {
    if (Date.now() > end) throw new Error('it did not come');
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}
