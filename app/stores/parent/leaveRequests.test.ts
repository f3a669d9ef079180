import { parentProfileRef } from '@/foundation/refs/cloudRefs';
import { clearAlerts, pressAlert, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, createDevice, documentIn, school, type Write } from '@/platform/cloud/memory';
import { createStores } from '..';
import { createNavigation, list, put, read, until } from '../testKit';

const program_academic = { key: 'general', admissionKey: 'a1', program: { key: 'p1' } };
const child = { key: 'rachana', full_name: 'Sovann Rachana', campusKey: 'c1', program_academic };
const other = { ...child, key: 'rithy' };
const file = { uri: 'data:application/pdf,letter', type: 'application/pdf', name: 'other/app/letter.pdf', size: 6 };

function openParent(uid = 'parent') {
  const stores = createStores();
  stores.student.uid = uid;
  return stores;
}
const requests = (of: string) => list(`students/${of}/permissions`);

beforeEach(() => {
  clearAlerts();
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test('leave over a leap day is stored for the child, the school, the campus and all, for the child it was asked for', async () => {
  const { parent } = openParent();
  const from = new Date(2028, 1, 28, 15);
  const sending = parent.sendPermission(child, 'A wedding', { file, isPhoto: false }, from, new Date(2028, 2, 1, 9));
  expect(await parent.sendPermission(other, 'A wedding', null, from, from)).toBeUndefined();
  expect(await sending).toMatchObject({ sent: true });

  const [request, ...more] = await requests('rachana');
  expect([more, await requests('rithy')]).toEqual([[], []]);
  expect(request).toMatchObject({
    arrayDates: [20280228, 20280229, 20280301],
    days: 3,
    studentKey: 'rachana',
    parentKey: 'parent',
    programKey: 'p1',
    attachment: {
      fileType: 'application/pdf',
      fileUrl: expect.stringMatching(/permission_attachments%2F\d+letter\.pdf/),
    },
  });
  const places = ['permissions', 'stores/lrd_school/permissions', 'stores/lrd_school/campus/c1/permissions'];
  for (const place of places) expect(await read(`${place}/${request?.key}`)).toEqual(request);
});

test.each([
  [{ campusKey: undefined, campus: { key: 'c2' } }, 'c2'],
  [{ campusKey: '' }, null],
])('leave for a child whose record has %j as its campus', async (campus, campusKey) => {
  const { parent } = openParent();
  const someone = { ...child, ...campus, key: `of ${campusKey}` };
  const day = new Date();
  expect(await parent.sendPermission(someone, 'Ill', null, day, day)).toMatchObject({ sent: true });
  const [request] = await requests(someone.key);
  expect(request).toMatchObject({ campusKey });
  const ofCampus = await read(`stores/lrd_school/campus/${campusKey}/permissions/${request?.key}`);
  expect(ofCampus).toEqual(campusKey && request);
});

test('a file that does not go up ends the request, and the person is told', async () => {
  const { parent, outbox } = openParent();
  const bopha = { ...child, key: 'bopha' };
  jest.spyOn(cloud.files, 'upload').mockRejectedValue(new CloudError('denied'));
  expect(await parent.sendPermission(bopha, 'Ill', { file, isPhoto: false }, new Date(), new Date())).toMatchObject({
    sent: false,
  });
  expect(shownAlerts).toHaveLength(1);
  expect(await requests('bopha')).toEqual([]);
  expect(outbox.refused('leave', 'bopha')).toMatchObject([{ text: 'Ill', files: [{ name: file.name }] }]);
  await outbox.dropAll();
});

test('a request that waits for a connection stands in the list, and stays there when it has arrived', async () => {
  const { parent } = openParent();
  const sambath = { ...child, key: 'sambath' };
  await parent.fetchPermission('sambath');
  await cloud.setLine(false);
  expect(await parent.sendPermission(sambath, 'Ill', null, new Date(), new Date())).toMatchObject({ isWaiting: true });
  expect(parent.unsentPermissions('sambath')).toMatchObject([{ reason: 'Ill', studentKey: 'sambath' }]);
  expect(parent.unsentPermissions('rachana')).toEqual([]);

  await cloud.setLine(true);
  await until(() => parent.permissions.length === 1);
  expect(parent.permissions).toMatchObject([{ reason: 'Ill' }]);
  expect(parent.unsentPermissions('sambath')).toEqual([]);
});

test('the first day may not lie behind the last; a child without a programme is told', async () => {
  const { parent } = openParent();
  await parent.sendPermission(child, 'Ill', null, new Date(2026, 0, 2), new Date(2026, 0, 1));
  await parent.sendPermission({ ...child, program_academic: null }, 'Ill', null, new Date(), new Date());
  expect(shownAlerts.map(({ title }) => title)).toEqual(['ដាក់ពាក្យសុំច្បាប់', 'ដាក់ពាក្យសុំច្បាប់']);
});

test('the form opens only for a child with a programme, and the parent hears why', () => {
  const { parent } = openParent();
  const navigation = createNavigation();
  parent.selectChildPermission({ ...child, program_academic: null }, navigation);
  expect(navigation.opened).toEqual([]);
  expect(shownAlerts.at(-1)?.text).toMatch(/no study program yet/);
  parent.selectChildPermission(child, navigation);
  expect(navigation.opened).toEqual(['ASK_PERMISSION']);
});

test('a request that is reviewed follows the school; taken back, only the school’s copy says so', async () => {
  const { parent, outbox } = openParent('reviewer');
  const mony = { ...child, key: 'mony' };
  await parent.sendPermission(mony, 'A trip', null, new Date(), new Date());
  await parent.fetchPermission('mony');
  const [request] = parent.permissions;
  parent.onSelectedPermission(request!, other, createNavigation());
  await until(() => !!parent.selectedPermission);
  await cloud.setLine(false);
  await parent.onCancelPermission();
  expect([parent.selectedPermission, parent.reviewedPermission()]).toMatchObject([
    { status: { key: 1 } },
    { status: { key: 2 }, cancel_date: expect.any(Date) },
  ]);
  expect(await outbox.finish()).toContain('Permission: Cancel');
  await cloud.setLine(true);
  await until(() => parent.selectedPermission?.status.key === 2);
  expect(await read(`students/mony/permissions/${request!.key}`)).toMatchObject({ status: { key: 1 } });
  parent.watchers.releaseAll();
});

describe('the children of a parent', () => {
  const account = async (uid: string, children: readonly string[]) => {
    const { uid: key } = await cloud.accounts.signUp(`${Math.random()}@school.test`, 'classroom');
    await put({
      [`parents/${uid}`]: { key: uid, children, childrenCampus: ['c1', 'c2'], childrenData: [] },
      'students/new': { key: 'new', full_name: 'New', campus: { key: 'c1' }, school: { key: 's' } },
      'students/old': { key: 'old', full_name: 'Old' },
    });
    return key;
  };

  /** Since a restart, the app watches the parent's profile. */
  async function restart(uid: string) {
    const stores = openParent(uid);
    await stores.student.goOn(documentIn(parentProfileRef(), uid), stores.student.enterAsParent);
    return stores;
  }

  test('one is linked while another device removes the other', async () => {
    await account('p1', ['old']);
    const { parent, student } = await restart('p1');
    const there = createDevice(school);
    const { send } = cloud;
    jest.spyOn(cloud, 'send').mockImplementationOnce(async (...writes: Write[]) => {
      await put({ 'parents/p1': { ...(await read('parents/p1')), children: [] } }, there);
      return send(...writes);
    });
    const done = jest.fn();
    await parent.addChildren('new', done);
    expect(done.mock.calls).toMatchObject([
      [{ children: ['new'], childrenCampus: ['c2', 'c1'], childrenSchool: ['s'] }],
    ]);
    expect(student.account).toMatchObject({ children: ['new'] });
    expect(await read('students/new')).toMatchObject({ parentAccount: ['p1'] });
  });

  test.each([
    ['a b', 'Invalid QR code.'],
    ['nobody', 'No student account'],
    ['old', 'This account has been added already'],
  ])('the code %s: %s', async (code, title) => {
    await account('p2', ['old']);
    const done = jest.fn();
    await openParent('p2').parent.addChildren(code, done);
    expect([shownAlerts, done.mock.calls]).toMatchObject([[{ title }], []]);
    pressAlert();
    expect(done.mock.calls).toEqual([[false]]);
  });

  test('one is removed', async () => {
    await account('p3', ['old', 'new']);
    const done = jest.fn();
    const { parent, student } = await restart('p3');
    await parent.removeChild('old', done);
    expect([done.mock.calls, student.account.children]).toEqual([[[['new']]], ['new']]);
    expect(await read('parents/p3')).toMatchObject({ children: ['new'] });
  });

  test('after a lost answer the next try shows what the school has', async () => {
    await account('p4', ['old']);
    const { parent, student } = openParent('p4');
    student.account = { key: 'p4', children: ['old'] };
    const { send } = cloud;
    const loseAnswer = () =>
      jest.spyOn(cloud, 'send').mockImplementationOnce(async (...writes: Write[]) => {
        await send(...writes);
        throw new CloudError('offline');
      });
    loseAnswer();
    await parent.addChildren('new', () => {});
    await parent.addChildren('new', () => {});
    expect(student.account.children).toEqual(['old', 'new']);
    loseAnswer();
    await parent.removeChild('old', () => {});
    await parent.removeChild('old', () => {});
    expect(student.account.children).toEqual(['new']);
  });
});
