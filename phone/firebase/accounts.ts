import {
  createUserWithEmailAndPassword,
  deleteUser,
  EmailAuthProvider,
  FacebookAuthProvider,
  getAdditionalUserInfo,
  getIdToken,
  GoogleAuthProvider,
  OAuthProvider,
  reauthenticateWithCredential,
  signInWithCredential,
  signInWithEmailAndPassword,
  signOut,
  updatePassword,
  type User,
  type UserCredential,
} from 'firebase/auth';
import { appIn, type Apps, type Script } from './apps';
import { answer, failure } from './failures';

/** Proof of who somebody is, in the parts that the JavaScript half sends. */
type Proof = readonly [provider: string, token: string, secret?: string];

const toSentUser = ({ uid, email, displayName, photoURL, phoneNumber, providerId, metadata }: User) => ({
  uid,
  email,
  displayName,
  photoURL,
  phoneNumber,
  providerId,
  metadata,
});

const toSentArrival = (arrival: UserCredential) => ({
  user: toSentUser(arrival.user),
  additionalUserInfo: getAdditionalUserInfo(arrival),
});

function toCredential([provider, token, secret = '']: Proof) {
  if (provider === 'password') return EmailAuthProvider.credential(token, secret);
  if (provider === 'google.com') return GoogleAuthProvider.credential(token);
  if (provider === 'facebook.com') return FacebookAuthProvider.credential(token);
  return new OAuthProvider(provider).credential({ idToken: token, rawNonce: secret });
}

export function createAccounts(apps: Apps, { tell, onEnd }: Script) {
  const authOf = (name: string) => appIn(apps, name).auth;
  const signedIn = (name: string) => {
    const { currentUser } = authOf(name);
    if (!currentUser) throw failure('no-current-user', 'No user currently signed in.');
    return currentUser;
  };
  const follow = (event: string) => (appName: string) => {
    onEnd(authOf(appName).onAuthStateChanged((user) => tell(event, { appName, user: user && toSentUser(user) })));
  };

  return {
    RNFBAuthModule: {
      APP_LANGUAGE: { '[DEFAULT]': 'en' },
      /** Who was signed in when the app was closed. */
      APP_USER: Object.fromEntries(
        [...apps].map(([name, { auth }]) => [name, auth.currentUser && toSentUser(auth.currentUser)]),
      ),
      configureAuthDomain: async () => {},
      addAuthStateListener: follow('auth_state_changed'),
      addIdTokenListener: follow('auth_id_token_changed'),
      createUserWithEmailAndPassword: (name: string, email: string, password: string) =>
        answer(async () => toSentArrival(await createUserWithEmailAndPassword(authOf(name), email, password))),
      signInWithEmailAndPassword: (name: string, email: string, password: string) =>
        answer(async () => toSentArrival(await signInWithEmailAndPassword(authOf(name), email, password))),
      signInWithCredential: (name: string, ...proof: Proof) =>
        answer(async () => toSentArrival(await signInWithCredential(authOf(name), toCredential(proof)))),
      reauthenticateWithCredential: (name: string, ...proof: Proof) =>
        answer(async () => toSentArrival(await reauthenticateWithCredential(signedIn(name), toCredential(proof)))),
      updatePassword: (name: string, password: string) =>
        answer(async () => {
          await updatePassword(signedIn(name), password);
          return toSentUser(signedIn(name));
        }),
      getIdToken: (name: string, isForced: boolean) => answer(() => getIdToken(signedIn(name), isForced)),
      signOut: (name: string) =>
        answer(async () => {
          signedIn(name);
          await signOut(authOf(name));
        }),
      delete: (name: string) => answer(async () => deleteUser(signedIn(name))),
    },
  };
}
