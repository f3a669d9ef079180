import { type Accounts, CloudError, type User } from '../types';
import { listen } from './lazily';
import type { Sdk, WithSdk } from './project';

const toUser = ({
  uid,
  email,
  displayName,
  photoURL,
  phoneNumber,
}: Omit<User, 'email'> & { email: string | null }) => ({
  uid,
  email: email ?? '',
  displayName,
  photoURL,
  phoneNumber,
});

type Account = Sdk['auth']['currentUser'];

/** The library knows who is signed in only once it has read its own notes. */
const accountOf = ({ auth, onAuthStateChanged }: Sdk) =>
  new Promise<Account>((resolve) => {
    const release = onAuthStateChanged(auth, (account) => {
      resolve(account);
      queueMicrotask(() => release());
    });
  });

async function signedIn(sdk: Sdk) {
  const account = await accountOf(sdk);
  if (!account) throw new CloudError('denied');
  return account;
}

export function createAccounts(withSdk: WithSdk): Accounts {
  const signInBy = (way: (sdk: Sdk) => Promise<{ user: Parameters<typeof toUser>[0] } | null>) =>
    withSdk(async (sdk) => {
      const credential = await way(sdk);
      if (!credential) throw new CloudError('bad-credentials');
      return toUser(credential.user);
    });

  return {
    signUp: (email, password) => signInBy((sdk) => sdk.createUserWithEmailAndPassword(sdk.auth, email, password)),
    signIn: (email, password) => signInBy((sdk) => sdk.signInWithEmailAndPassword(sdk.auth, email, password)),
    signInWith: (credential) => signInBy((sdk) => sdk.signInWithCredential(sdk.auth, sdk.socialCredential(credential))),
    sendCode: (phone) =>
      withSdk(async (sdk) => {
        const attempt = await sdk.sendCode(sdk.auth, phone);
        return (code) => signInBy(() => attempt.confirm(code));
      }),
    signOut: () => withSdk((sdk) => sdk.signOut(sdk.auth)),
    currentUser: () =>
      withSdk(async (sdk) => {
        const account = await accountOf(sdk);
        return account && toUser(account);
      }),
    watchUser: (onChange) =>
      listen(withSdk, (sdk) => sdk.onAuthStateChanged(sdk.auth, (account) => onChange(account && toUser(account)))),
    changePassword: (oldPassword, newPassword) =>
      withSdk(async (sdk) => {
        const account = await signedIn(sdk);
        const proof = sdk.EmailAuthProvider.credential(account.email ?? '', oldPassword);
        await sdk.reauthenticateWithCredential(account, proof);
        await sdk.updatePassword(account, newPassword);
      }),
    deleteAccount: () => withSdk(async (sdk) => sdk.deleteUser(await signedIn(sdk))),
    idToken: () =>
      withSdk(async (sdk) => {
        const account = await accountOf(sdk);
        return account ? sdk.getIdToken(account) : '';
      }),
  };
}
