// What the school's back end does by itself, as Cloud Functions. The local cloud does the same for the sample school.
// An event can come late, twice, or after a later one. So each function reads what is there now, and counts anew.
import { initializeApp } from 'firebase-admin/app';
import { DocumentReference, type DocumentSnapshot, getFirestore, type Transaction } from 'firebase-admin/firestore';
import { setGlobalOptions } from 'firebase-functions/v2';
import { onDocumentWritten } from 'firebase-functions/v2/firestore';
import { registeredRef } from '../app/foundation/refs/registeredRef';
import type { Fields } from '../app/platform/cloud/types';
import { copyMovements, copyOf, counterOf } from '../local-cloud/counters';
import { followResults } from '../local-cloud/englishProgress';
import type { Changes } from '../local-cloud/put';

initializeApp();
const cloud = getFirestore();
cloud.settings({ ignoreUndefinedProperties: true });
// Limits the bill if something goes wrong.
setGlobalOptions({ maxInstances: 10 });

/**
 * Reads and writes in one step, or of two figures the older one could be written last. A whole class may do something at
 * the same moment, so a step should only read what it has to: it waits for all others that change it.
 */
const inOneStep = (work: (step: Transaction) => Promise<void>) => cloud.runTransaction(work, { maxAttempts: 20 });

/** For the update of a document that may not be there. */
const ignoreMissing = (error: { readonly code?: number }) => {
  if (error.code !== 5) throw error;
};

/**
 * Does the work for each document that is written. Events spell letters such as those of Khmer byte by byte, and no
 * document has such a path.
 */
const onWritten = (document: string, work: (path: string, isNewOrGone: boolean) => Promise<void>) =>
  onDocumentWritten(document, ({ data, document: spelt }) => {
    const isWhole = /[^\0-\xff]/.test(spelt);
    const path = isWhole ? spelt : Buffer.from(spelt, 'latin1').toString();
    return work(path, data?.before.exists !== data?.after.exists);
  });

/** Counts the documents of a collection in the class or lesson above it. */
const counter = (document: string) =>
  onWritten(document, async (path, isNewOrGone) => {
    const counted = counterOf(path);
    if (!counted || !isNewOrGone) return;
    await inOneStep(async (step) => {
      const { count } = (await step.get(cloud.doc(path).parent.count())).data();
      step.update(cloud.doc(counted.place), { [counted.name]: count });
    }).catch(ignoreMissing);
  });

/** Brings the figures of a class or lesson to its copy, which lists read. */
const copier = (document: string) =>
  onWritten(document, (path) =>
    inOneStep(async (step) => {
      const fields = (await step.get(cloud.doc(path))).data() ?? {};
      const copy = copyOf(path, fields);
      const names = copy?.names.filter((name) => name in fields);
      if (copy && names?.length) {
        step.update(cloud.doc(copy.place), Object.fromEntries(names.map((name) => [name, fields[name]])));
      }
    }).catch(ignoreMissing),
  );

const CLASS = 'academic_year/{term}/schedules/{class}';
export const countInClass = counter(`${CLASS}/{list}/{record}`);
export const countInLesson = counter(`${CLASS}/materials/{lesson}/{list}/{record}`);
export const copyClass = copier(CLASS);
export const copyLesson = copier(`${CLASS}/materials/{lesson}`);

/** Stores what the work returns. */
const follower = (document: string, work: (path: string, step: Transaction) => Promise<Changes<Fields>>) =>
  onWritten(document, (path) =>
    inOneStep(async (step) => {
      for (const [place, fields] of Object.entries(await work(path, step))) {
        if (fields) step.set(cloud.doc(place), fields, { merge: true });
      }
    }),
  );

export const copyMovement = follower('stores/{school}/student_attendance_movement/{movement}', async (path, step) =>
  copyMovements({ [path]: (await step.get(cloud.doc(path))).data() ?? null }),
);

/**
 * Tells guests when a person last registered for a placement test. The first time it does so for all, since there may be
 * registrations from before this function.
 */
export const followRegistration = onDocumentWritten('testing/{test}', async ({ data }) => {
  const all = cloud.collection('testing');
  const isFirst = (await cloud.collection('testing_registered').limit(1).get()).empty;
  const changed = isFirst ? (await all.select('unique_code').get()).docs : [data?.before, data?.after];
  const codes = new Set(changed.map((registration) => registration?.get('unique_code')).filter(Boolean));
  const follow = (code: unknown) =>
    inOneStep(async (step) => {
      const newest = all.where('unique_code', '==', code).orderBy('create_date', 'desc').limit(1);
      const [last] = (await step.get(newest)).docs;
      const place = cloud.doc(registeredRef(String(code)).$ref);
      if (last) step.set(place, { create_date: last.get('create_date') });
      else step.delete(place);
    });
  const followed = [...codes].map(follow);
  // One that fails must not end the function before the others are done.
  await Promise.allSettled(followed);
  await Promise.all(followed);
});

/** References as the shared code knows them. */
const fieldsOf = (document: DocumentSnapshot): Fields | null => {
  const fields = Object.entries(document.data() ?? {}).map(([name, value]) => [
    name,
    value instanceof DocumentReference ? { $ref: value.path } : value,
  ]);
  return document.exists ? Object.fromEntries(fields) : null;
};

/**
 * For code that is shared with the local cloud, where every document is at hand: does the work again and again, until
 * all documents that it asks for were read.
 */
async function readAsAsked<Result>(step: Transaction, work: (get: (path: string) => Fields | null) => Result) {
  const known = new Map<string, Fields | null>();
  for (;;) {
    const unread = new Set<string>();
    const result = work((path) => {
      if (!known.has(path)) unread.add(path);
      return known.get(path) ?? null;
    });
    if (!unread.size) return result;
    const found = await step.getAll(...[...unread].map((path) => cloud.doc(path)));
    found.forEach((document) => known.set(document.ref.path, fieldsOf(document)));
  }
}

export const followEnglish = follower(
  'students/{student}/admissions/{admission}/levels/{level}/lessons/{lesson}/activity_types/{type}/activities/{activity}',
  (path, step) => readAsAsked(step, (get) => followResults({ [path]: get(path) }, { get })),
);
