import { getLanguage } from '@/services/appStorage';
import { LANGUAGES_OBJ } from '@/foundation/tables/commonTables';
import { translator } from '@/foundation/translator';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { openedLinks } from '@/platform/links/memory';
import { createStores } from '..';
import { createNavigation, put, read, until } from '../testKit';
import { isOlder } from './appVersion';

test.each([
  ['1.0.0', '1.0.1', true],
  ['1.9', '1.10', true],
  ['2', '1.9.9', false],
  ['1.0.0', '1', false],
  ['1.0', '1.0.0', false],
  ['1.0.0', 1.1, true],
])('%s is older than %s: %s', (version, than, expected) => expect(isOlder(version, than)).toBe(expected));

test('a version that is too old is refused until there is a new one', async () => {
  const configure = (android_version: string) =>
    put({ 'stores/lrd_school/sys_apps/classroom': { android_version, play_store: 'https://store.example/app' } });
  clearAlerts();
  await configure('1.0.0');
  const { auth } = createStores();
  auth.fetchVersion();
  await until(() => auth.sys_app?.android_version === '1.0.0');
  expect(shownAlerts).toEqual([]);

  await configure('1.0.1');
  await configure('1.0.2');
  auth.fetchVersion();
  await until(() => auth.sys_app?.android_version === '1.0.2');
  expect(shownAlerts).toEqual([
    { title: 'Update Available', text: 'A new version has been released please update the app.' },
  ]);

  pressAlert('Update Now!');
  await until(() => shownAlerts.length === 2);
  expect(openedLinks).toEqual(['https://store.example/app']);
  auth.watchers.releaseAll();
  clearAlerts();
});

test.each([
  { kind: 3, stored: { ...LANGUAGES_OBJ.KH, icon: 'FLAG' } },
  { kind: 1, stored: undefined },
  { kind: 2, stored: undefined },
])('the language of account kind $kind', async ({ kind, stored }) => {
  await put({ 'students/s1': { key: 's1' } });
  const { auth } = createStores();
  const navigation = createNavigation();
  await auth.saveLanguage(LANGUAGES_OBJ.KH, 's1', kind, navigation);
  expect([translator.locale, auth.language, await getLanguage()]).toEqual(['kh', 'kh', 'kh']);
  expect(navigation.opened).toEqual(['only WELCOME']);
  expect((await read('students/s1'))?.chooseLanguage).toEqual(stored);
});
