import type { User } from '../types';
import { school } from '../memory';
import { onEachCloud, run, until } from './devices';

const mail = (name: string) => `${name}-${run}@school.test`;

onEachCloud((parent, child, close) => {
  const setFault = (accounts: typeof school.faults.accounts) => (school.faults = { ...school.faults, accounts });
  afterEach(async () => {
    setFault(null);
    await Promise.all([parent.accounts.signOut(), child.accounts.signOut()]);
  });

  test('a new account signs in here at once and elsewhere with its password, in any letter case', async () => {
    const email = mail('Dara');
    const user = await parent.accounts.signUp(email, 'first-password');
    expect(user).toMatchObject({ uid: expect.stringMatching(/^\w+$/), email: email.toLowerCase() });
    expect(await parent.accounts.currentUser()).toEqual(user);
    expect(await child.accounts.currentUser()).toBeNull();
    expect(await child.accounts.signIn(email.toUpperCase(), 'first-password')).toEqual(user);

    await parent.accounts.signOut();
    expect(await parent.accounts.currentUser()).toBeNull();
    expect(await child.accounts.currentUser()).toEqual(user);
  });

  test('who comes with an account of Google or Facebook brings their names, and is the same person each time', async () => {
    const picture = 'https://pictures.test/sokha.jpg';
    const person = (sub: string, claims: object = {}) => ({ sub: `${sub}-${run}`, email: mail(sub), ...claims });
    const signInWith = (provider: 'google' | 'facebook', claims: object) =>
      parent.accounts.signInWith({ provider, token: JSON.stringify(claims) });

    const sokha = person('sokha-g', { given_name: 'Sokha', family_name: 'Chan', picture });
    const first = await signInWith('google', sokha);
    expect(first.profile).toEqual({ givenName: 'Sokha', familyName: 'Chan', email: sokha.email, picture });
    expect(await parent.accounts.currentUser()).toEqual(first.user);
    await parent.accounts.signOut();
    expect(await signInWith('google', sokha)).toEqual(first);

    const dara = person('dara-f', { first_name: 'Dara', last_name: 'Kim', picture });
    const { user, profile } = await signInWith('facebook', dara);
    expect(profile).toEqual({ givenName: 'Dara', familyName: 'Kim', email: dara.email, picture });
    expect(user.uid).not.toBe(first.user.uid);

    const nameless = person('nameless');
    expect((await signInWith('google', nameless)).profile).toEqual({ email: nameless.email });
  });

  test('what a person can get wrong has a code of its own', async () => {
    const { signUp, signIn, currentUser } = parent.accounts;
    const email = mail('sokha');
    await signUp(email, 'right-password');
    await parent.accounts.signOut();
    const tries: [Promise<User>, string][] = [
      [signUp(email.toUpperCase(), 'other-password'), 'email-in-use'],
      [signUp(mail('new'), 'short'), 'weak-password'],
      [signUp('no address', 'right-password'), 'invalid'],
      [signIn(email, 'wrong-password'), 'bad-credentials'],
      [signIn(email, 'Right-password'), 'bad-credentials'],
      [signIn(mail('nobody'), 'right-password'), 'bad-credentials'],
    ];
    const codes = await Promise.all(
      tries.map(([attempt]) =>
        attempt.then(
          () => 'signed in',
          ({ code }) => code,
        ),
      ),
    );
    expect(codes).toEqual(tries.map(([, code]) => code));
    expect(await currentUser()).toBeNull();
  });

  test('a new password takes the place of the old one', async () => {
    const { signUp, changePassword } = parent.accounts;
    const email = mail('bopha');
    await expect(changePassword('first-password', 'second-password')).rejects.toMatchObject({ code: 'denied' });
    const user = await signUp(email, 'first-password');
    await expect(changePassword('wrong-password', 'second-password')).rejects.toMatchObject({
      code: 'bad-credentials',
    });
    await expect(changePassword('first-password', 'short')).rejects.toMatchObject({ code: 'weak-password' });
    await changePassword('first-password', 'second-password');
    expect(await parent.accounts.currentUser()).toEqual(user);
    await expect(child.accounts.signIn(email, 'first-password')).rejects.toMatchObject({ code: 'bad-credentials' });
    expect(await child.accounts.signIn(email, 'second-password')).toEqual(user);
  });

  test('a deleted account is signed out and gone, and its address is free', async () => {
    const email = mail('gone');
    const { uid } = await parent.accounts.signUp(email, 'first-password');
    await parent.accounts.deleteAccount();
    expect(await parent.accounts.currentUser()).toBeNull();
    await expect(parent.accounts.deleteAccount()).rejects.toMatchObject({ code: 'denied' });
    await expect(child.accounts.signIn(email, 'first-password')).rejects.toMatchObject({ code: 'bad-credentials' });
    expect((await child.accounts.signUp(email, 'first-password')).uid).not.toBe(uid);
  });

  test('a watcher is told who is signed in, and each change', async () => {
    const heard: (string | undefined)[] = [];
    const release = parent.accounts.watchUser((user) => heard.push(user?.uid));
    await until(() => heard.length > 0);
    const first = await parent.accounts.signUp(mail('one'), 'first-password');
    const second = await parent.accounts.signUp(mail('two'), 'first-password');
    await parent.accounts.signOut();
    await until(() => heard.length > 3);
    expect(heard).toEqual([undefined, first.uid, second.uid, undefined]);

    await parent.accounts.signIn(mail('one'), 'first-password');
    const late: (string | undefined)[] = [];
    const releaseLate = parent.accounts.watchUser((user) => late.push(user?.uid));
    await until(() => late.length > 0);
    expect(late).toEqual([first.uid]);
    release();
    release();
    releaseLate();
    const told = heard.length;
    await parent.accounts.signOut();
    expect(heard).toHaveLength(told);
    expect(late).toHaveLength(1);
  });

  const endings: [string, (uid: string) => Promise<unknown>, string | null][] = [
    ['a new password', () => parent.accounts.changePassword('first-password', 'second-password'), null],
    ['a closed account', close, 'closed'],
    ['a removed account', () => parent.accounts.deleteAccount(), 'bad-credentials'],
  ];
  test.each(endings)('%s ends the visit on another device', async (what, end, refusal) => {
    const email = mail(what.replaceAll(' ', '-'));
    const { uid } = await parent.accounts.signUp(email, 'first-password');
    await child.accounts.signIn(email, 'first-password');
    const heard: (string | undefined)[] = [];
    const release = child.accounts.watchUser((user) => heard.push(user?.uid));
    await until(() => heard.length > 0);
    // Firebase counts visits by whole seconds.
    await new Promise((resolve) => setTimeout(resolve, 1100));

    await end(uid);
    await Promise.all([parent.passHour(), child.passHour()]);
    await until(() => heard.length > 1);
    release();
    expect(heard).toEqual([uid, undefined]);
    expect((await parent.accounts.currentUser())?.uid).toBe(refusal ? undefined : uid);
    const again = child.accounts.signIn(email, refusal ? 'first-password' : 'second-password');
    await expect(
      again.then(
        (user) => user.uid,
        ({ code }) => code,
      ),
    ).resolves.toBe(refusal ?? uid);
  });

  test('while the account service is busy, everybody stays signed in, and no password is called wrong', async () => {
    const email = mail('busy');
    const user = await parent.accounts.signUp(email, 'first-password');
    setFault('busy');
    await parent.passHour();
    await parent.restart();
    expect(await parent.accounts.currentUser()).toEqual(user);
    await expect(child.accounts.signIn(email, 'first-password')).rejects.toMatchObject({ code: 'unknown' });
    setFault('too-many-tries');
    await expect(child.accounts.signIn(email, 'first-password')).rejects.toMatchObject({ code: 'too-many-tries' });
    setFault(null);
    await parent.passHour();
    expect(await parent.accounts.currentUser()).toEqual(user);
  });

  test('a token proves who is signed in', async () => {
    expect(await parent.accounts.idToken()).toBe('');
    await parent.accounts.signUp(mail('token'), 'first-password');
    expect(await parent.accounts.idToken()).toMatch(/.+/);
  });
});
