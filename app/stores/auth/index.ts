import { appVersions } from './appVersion';
import { AuthStore } from './AuthStore';
import { passwords } from './password';
import { signIns } from './signIn';

type Capabilities = typeof appVersions & typeof passwords & typeof signIns;

declare module './AuthStore' {
  interface AuthStore extends Capabilities {}
}

Object.assign(AuthStore.prototype, appVersions, passwords, signIns);

export { AuthStore };
