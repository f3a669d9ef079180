import { readFileSync } from 'node:fs';
import { withFirebase } from '../firebase';
import { expect, test } from '../kit';
import { enter, greet } from '../people';

/** What the libraries look for, and do without. */
const OPTIONAL =
  /FeatureFlags|ExpoUpdates|ExpoGo|EXDevLauncher|NativeModulesProxy|NativeUnimoduleProxy|PlatformLocalStorage|RNC_AsyncSQLite|RNVectorIcons|LinkingManager|IntentAndroid|ModalManager|AccessibilityManager|AccessibilityInfo|SoundManager|queueAndExecuteBatchedOperations|ExpoModulesCoreJSLogger/;

for (const system of ['android', 'ios'] as const) {
  test(`the app starts on ${system}, and asks the phone only for what it has`, async ({ startPhone }) => {
    const phone = await startPhone({ system });
    await greet(phone);
    expect(phone.isCovered, 'the start picture is still there').toBe(false);
    for (const tab of ['Account', 'More', 'Home']) await phone.tap(tab);
    expect([...phone.missing].filter((name) => !OPTIONAL.test(name))).toEqual([]);
    if (system === 'android') {
      await phone.back();
      expect(phone.leaves, 'Back on the first tab leaves the app').toBe(1);
    }
  });
}

test('the app of a real school starts, and calls Firebase as its library wants it', async ({ makePhone }) => {
  const phone = await makePhone({ build: 'real-phone' });
  const called = withFirebase(phone);
  await phone.start();
  await greet(phone);
  for (const call of [
    'RNFBAuthModule.signInWithEmailAndPassword',
    'RNFBFirestoreCollectionModule.collectionOnSnapshot',
    'RNFBDatabaseQueryModule.on',
    'RNFBMessagingModule.subscribeToTopic',
  ])
    await expect.poll(() => called.has(call), call).toBe(true);
});

test('every page can be opened and left by Back, and nothing lies under the bars', async ({ startPhone, file }) => {
  test.slow();
  const phone = await startPhone({ insets: { top: 40, right: 0, bottom: 48, left: 0 } });
  await enter(phone, 'STUDENT', '1001');
  const isMain = () =>
    ['Home', 'Account', 'More'].every((tab) => phone.texts().some(({ text }) => text.trim() === tab));
  const screens = readFileSync('app/navigation/screens.ts', 'utf8').matchAll(/^ {2}([A-Z][A-Z_]+):/gm);
  const routes = [...screens].map(([, name]) => name ?? '').filter((name) => !/^(MAIN_TAB|WELCOME)$/.test(name));
  expect(routes.length).toBeGreaterThan(60);
  const given: Record<string, object> = {
    READ_BOOK_EPUB: { book: { key: 'kite', downloadUrl: file('story-kite.epub') } },
    VIEW_BIG_IMAGE: { data: [{ downloadUrl: file('photo-library.jpg') }] },
    ASSIGNMENT_DETAIL: { data: { key: 'x', name: 'Trip' }, type: 'CLASSWORK' },
    CHAT_ROOM: { isTeacher: false },
  };
  const faults: string[] = [];
  for (const route of routes) {
    // Without what it must be told, a page may say that something went wrong.
    const before = phone.failures.length;
    phone.open(route, given[route]);
    await new Promise((resolve) => setTimeout(resolve, /READ/.test(route) ? 2500 : 350));
    if (phone.ended()) throw new Error(`${route} closes the app: ${phone.ended()}`);
    if (phone.texts().some(({ text }) => text === 'Something went wrong.')) phone.failures.length = before;
    if (!isMain()) faults.push(...phone.underBars().map((what) => `${route}: ${what}`));
    phone.alerts.length = 0;
    for (let i = 0; i < 8 && !isMain(); i++) {
      await phone.back();
      await new Promise((resolve) => setTimeout(resolve, 200));
      phone.alerts.length = 0;
    }
    expect(isMain(), `Back leads out of ${route}: ${phone.reads().slice(0, 100)}`).toBe(true);
  }
  expect(faults).toEqual([]);
});
