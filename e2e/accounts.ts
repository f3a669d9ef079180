/*
 * Signs in and out through the app's own pages and reads back what the browser has stored.
 * `signIn` begins with a guest and `signOut` returns to one, after which `keptTexts` can show
 * whether anything of the person is left.
 */
import type { Page } from '@playwright/test';
import { strings } from '../app/foundation/translator';
import { button, expect, tab } from './school';

export const accountTypes = { INSTRUCTOR: 'គណនីសាស្ត្រាចារ្យ', PARENT: 'គណនីអាណាព្យាបាល', STUDENT: 'គណនីសិស្ស' };

/** Signs in on a device without an account. */
export async function signIn(page: Page, type: keyof typeof accountTypes, id: string, password = 'classroom') {
  await tab(page, strings('account')).click();
  await button(page, accountTypes[type]).click();
  // The label of this field depends on the kind of account, so it is found by its place.
  await page.getByRole('textbox').first().fill(id);
  await page.getByPlaceholder(strings('password')).fill(password);
  await button(page, strings('signIn')).click();
}

export async function signOut(page: Page, answer: 'Yes' | 'No' = 'Yes') {
  await tab(page, 'More').click();
  await button(page, 'Log out').click();
  await page.getByRole('dialog').getByRole('button', { name: answer }).click();
  // Waits for the sign-out, since that closes all pages.
  if (answer === 'Yes') await expect(button(page, 'Log out')).toHaveCount(0);
}

/** Everything that the browser still stores: texts, names and files. */
export const keptTexts = (page: Page): Promise<string> =>
  page.evaluate(async () => {
    const answer = <Value>(request: IDBRequest<Value>) =>
      new Promise<Value>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = reject;
      });
    const kept: unknown[] = [{ ...localStorage }, { ...sessionStorage }, await caches.keys()];
    for (const { name } of await indexedDB.databases()) {
      const database = await answer(indexedDB.open(name ?? ''));
      for (const store of [...database.objectStoreNames]) {
        const records = database.transaction(store).objectStore(store);
        // Both requests are made before anything is awaited. A transaction ends by itself once it
        // has no request left, and a second one made later could fail.
        const [keys, values] = await Promise.all([answer(records.getAllKeys()), answer(records.getAll())]);
        kept.push(keys, values);
      }
      // A connection left open would block the app when it wants to delete or upgrade the
      // database.
      database.close();
    }
    return JSON.stringify(kept);
  });
