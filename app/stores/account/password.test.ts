import { setLoginType } from '@/services/appStorage';
import type { LoginType } from '@/foundation/routes';
import { clearAlerts, shownAlerts } from '@/platform/alerts/memory';
import { cloud, CloudError, school } from '@/platform/cloud/memory';
import { createStores } from '..';
import { createNavigation, put, read } from '../testKit';

/** Signs a person in whose account has a document in this collection. */
async function enter(collection: string, loginType: LoginType | null, account: object) {
  clearAlerts();
  const { uid, email } = await cloud.accounts.signUp(`${Math.random()}@school.test`, 'classroom');
  await put({ [`${collection}/${uid}`]: { key: uid, ...account } });
  await setLoginType(loginType && { loginType });
  const navigation = createNavigation();
  const { auth, student } = createStores();
  const change = (old: string, next: string) => auth.changePassword(old, next, navigation);
  return { uid, email, navigation, auth, student, change };
}

const lastLog = async () => {
  const { documents } = await cloud.find({ collection: 'change_password', orderBy: [['changePassword_date', 'desc']] });
  return documents[0]!;
};

test.each([
  [
    'student_accounts',
    null,
    { trx_id: '1001', student: { full_name: 'Sovann Rithy' }, campus: { key: 'c', name: 'Jasmine' } },
    { key: 1, text: 'Student Account' },
    { student: { full_name: 'Sovann Rithy', trx_id: '1001', campus: 'Jasmine' } },
  ],
  [
    'employees',
    'INSTRUCTOR',
    { full_name: 'Oum Veasna', code: 'T001' },
    { key: 3, text: 'Employee Account' },
    { instructor: { full_name: 'Oum Veasna', code: 'T001' } },
  ],
  [
    'parents',
    'PARENT',
    { full_name: 'Kong Sreypov', phone: '012000101' },
    { key: 4, text: 'Guardian Account' },
    { guardian: { full_name: 'Kong Sreypov', phone: '012000101' } },
  ],
] as const)(
  '%s: the new password is in force, and the school knows when',
  async (collection, type, account, kind, who) => {
    const { uid, email, navigation, change } = await enter(collection, type, account);
    await change('classroom', 'blackboard');
    expect(shownAlerts).toEqual([{ title: 'Congratulation!', text: 'Your password has been changed.' }]);
    expect(navigation.opened).toEqual(['back']);
    expect(school.accounts.signIn(email, 'blackboard')).toMatchObject({ uid });

    const { id, fields } = await lastLog();
    const change_type = { key: 2, text: 'Change Password' };
    expect(fields).toMatchObject({ key: id, account_type: kind, change_type, changePassword_by: uid, ...who });
    expect(await read(`${collection}/${uid}/change_password/${id}`)).toEqual(fields);
    expect(await read(`${collection}/${uid}`)).toMatchObject({
      changePassword_date_key: fields.changePassword_date_key,
    });
  },
);

test('a second press waits for the first; then the old password is the wrong one', async () => {
  const { change } = await enter('student_accounts', 'STUDENT', {});
  await Promise.all([change('classroom', 'blackboard'), change('classroom', 'blackboard')]);
  await change('classroom', 'chalkboard');
  expect(shownAlerts.map(({ text }) => text)).toEqual(['Your password has been changed.', 'Incorrect old password.']);
});

test('a change that can not be noted is still a change, and one of an account without a document is none', async () => {
  const { uid, email, change } = await enter('student_accounts', 'STUDENT', {});
  school.faults = { ...school.faults, failWrites: 1 };
  await change('classroom', 'blackboard');
  expect(shownAlerts.map(({ title }) => title)).toEqual(['Congratulation!']);

  await cloud.write({ delete: { $ref: `student_accounts/${uid}` } });
  await change('blackboard', 'chalkboard');
  expect(shownAlerts[1]).toEqual({
    title: 'Change Password Failed',
    text: 'Please try again or contact for support.',
  });
  expect(school.accounts.signIn(email, 'blackboard')).toMatchObject({ uid });
});

test('the right old password is not called wrong after too many tries', async () => {
  const { change } = await enter('student_accounts', 'STUDENT', {});
  school.faults = { ...school.faults, accounts: 'too-many-tries' };
  await change('classroom', 'blackboard');
  school.faults = { ...school.faults, accounts: null };
  expect(shownAlerts).toEqual([
    { title: 'Change Password Failed', text: 'There were too many tries. Please wait a while, then try again.' },
  ]);
});

test('when the line breaks, the new password may be in force, and the person is told', async () => {
  const { email, change } = await enter('student_accounts', 'STUDENT', {});
  const arrive = cloud.accounts.changePassword;
  const breaking = jest.spyOn(cloud.accounts, 'changePassword').mockImplementationOnce(async (...passwords) => {
    await arrive(...passwords);
    throw new CloudError('offline');
  });
  await change('classroom', 'blackboard');
  breaking.mockRestore();
  expect(school.accounts.signIn(email, 'blackboard')).toBeTruthy();
  await cloud.setLine(false);
  await change('blackboard', 'chalkboard');
  await cloud.setLine(true);
  expect(shownAlerts).toEqual([
    { title: 'Change password', text: expect.stringContaining('try the new one') },
    { title: 'Change Password Failed', text: 'There is no connection to the school.' },
  ]);
});

test('whoever takes over the device keeps their password, and hears nothing of a change that was under way', async () => {
  const { auth, student, change } = await enter('student_accounts', 'STUDENT', {});
  const { get } = cloud;
  let answer = () => {};
  const asked = new Promise<void>((resolve) => (answer = resolve));
  const slow = jest
    .spyOn(cloud, 'get')
    .mockImplementation((...question) => asked.then(() => get(...question)) as never);
  const changing = change('classroom', 'blackboard');
  await student.leaveAccount();
  expect(auth.process).toBe(false);

  const next = await cloud.accounts.signUp('next@school.test', 'classroom');
  answer();
  await changing;
  slow.mockRestore();
  expect(shownAlerts).toEqual([]);
  expect(school.accounts.signIn('next@school.test', 'classroom')).toMatchObject({ uid: next.uid });
});
