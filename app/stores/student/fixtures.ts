import type { Account, ClassSchedule, Fields } from '@/foundation/records';
import type { Navigation } from '@/foundation/routes';
import { cloud, type Query } from '@/platform/cloud';
import { documentRef } from '@/platform/cloud/values';
import { createStores } from '@/stores';

/** Stores documents by their paths, as the school or another person would. */
export const put = (documents: Readonly<Record<string, object>>, by = cloud) =>
  by.write(...Object.entries(documents).map(([$ref, fields]) => ({ set: { $ref }, fields })));

export const read = async (path: string) => (await cloud.get(documentRef(path), 'server')).fields;

export async function list(collection: string): Promise<readonly Fields[]> {
  const query: Query = { collection };
  return (await cloud.find(query, 'server')).documents.map(({ fields }) => fields);
}

/** Waits for what comes by itself. */
export async function until(isTrue: () => boolean) {
  for (const end = Date.now() + 4000; !isTrue();) {
    if (Date.now() > end) throw new Error('It did not come.');
    await new Promise((resolve) => setTimeout(resolve, 2));
  }
}

/** Remembers the routes that were opened. */
export function createNavigation() {
  const opened: string[] = [];
  const go = (name: string) => void opened.push(name);
  const navigation = { navigate: go, push: go, replace: go, reset() {}, goBack() {}, canGoBack: () => true };
  return { ...(navigation as Navigation), opened };
}

/** The app of somebody who has signed in. */
export function openApp(account: Account & { readonly key: string }) {
  const { student } = createStores();
  student.uid = account.key;
  student.account = account;
  return student;
}

export const year = { key: 'year_2026' };

/** A class of the year, as the school lists it. */
export const schoolClass = (key: string, more?: Partial<ClassSchedule>): ClassSchedule => ({
  key,
  academicYear: year,
  ...more,
});

export const classPath = (key: string) => `academic_year/${year.key}/schedules/${key}`;
