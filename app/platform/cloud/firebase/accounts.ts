import type { Storage } from '../../storage/types';
import { readSocialProfile } from '../socialProfile';
import { type Accounts, CloudError, type Release, type User } from '../types';
import { lazily, listen } from './lazily';
import type { Sdk, WithSdk } from './project';

type Account = Sdk['auth']['currentUser'];

const USER = 'FIREBASE_USER';
const PATIENCE = 1000;

const toUser = ({ uid, email, displayName, photoURL, phoneNumber }: NonNullable<Account>): User => ({
  uid,
  email: email ?? '',
  displayName,
  photoURL,
  phoneNumber,
});

/** Right after the start `currentUser` is empty: the library first has to read its storage. */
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

/**
 * Tells who is signed in. In the browser the library first asks its server to confirm the account, which takes many
 * seconds on a slow connection. So after one second the account that was signed in last on this device is told, as
 * phones do at once.
 */
function createFollow(withSdk: WithSdk, storage: Storage) {
  const withAccounts = lazily(() =>
    withSdk((sdk) => {
      sdk.onAuthStateChanged(sdk.auth, (account) => {
        void (account ? storage.set(USER, JSON.stringify(toUser(account))) : storage.remove(USER));
      });
      return sdk;
    }),
  );

  return (onChange: (user: User | null) => void, onFailure?: (error: CloudError) => void): Release => {
    let told: string | undefined;
    const tell = (user: User | null) => {
      const uid = user?.uid ?? '';
      if (uid === told) return;
      told = uid;
      onChange(user);
    };
    const timer = setTimeout(async () => {
      const user: User | null = JSON.parse((await storage.get(USER)) ?? 'null');
      if (user && told === undefined) tell(user);
    }, PATIENCE);
    const release = listen(
      withAccounts,
      (sdk) => sdk.onAuthStateChanged(sdk.auth, (account) => tell(account && toUser(account))),
      onFailure,
    );
    return () => {
      told ??= '';
      clearTimeout(timer);
      release();
    };
  };
}

export function createAccounts(withSdk: WithSdk, storage: Storage): Accounts {
  const follow = createFollow(withSdk, storage);
  const signInBy = (way: (sdk: Sdk) => Promise<{ user: NonNullable<Account> } | null>) =>
    withSdk(async (sdk) => {
      const credential = await way(sdk);
      if (!credential) throw new CloudError('bad-credentials');
      return toUser(credential.user);
    });

  return {
    signUp: (email, password) => signInBy((sdk) => sdk.createUserWithEmailAndPassword(sdk.auth, email, password)),
    signIn: (email, password) => signInBy((sdk) => sdk.signInWithEmailAndPassword(sdk.auth, email, password)),
    signInWith: (credential) =>
      withSdk(async (sdk) => {
        const arrival = await sdk.signInWithCredential(sdk.auth, sdk.socialCredential(credential));
        return { user: toUser(arrival.user), profile: readSocialProfile(sdk.getAdditionalUserInfo(arrival)?.profile) };
      }),
    sendCode: (phone) =>
      withSdk(async (sdk) => {
        const attempt = await sdk.sendCode(sdk.auth, phone);
        return (code) => signInBy(() => attempt.confirm(code));
      }),
    // On phones the library's `signOut` fails when nobody is signed in.
    signOut: () =>
      withSdk(async (sdk) => {
        if (await accountOf(sdk)) await sdk.signOut(sdk.auth);
      }),
    currentUser: () =>
      new Promise((resolve, reject) => {
        const release = follow((user) => {
          resolve(user);
          release();
        }, reject);
      }),
    watchUser: (onChange) => follow(onChange),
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
