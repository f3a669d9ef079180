import { appVersions } from './appVersion';
import { AuthStore } from './AuthStore';
import { passwords } from './password';
import { signIns } from './signIn';

type Capabilities = typeof appVersions & typeof passwords & typeof signIns;

declare module './AuthStore' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface AuthStore extends Capabilities {}
}

Object.assign(AuthStore.prototype, appVersions, passwords, signIns);

export { AuthStore };
