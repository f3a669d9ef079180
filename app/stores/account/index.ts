import { appVersions } from './appVersion';
import { AuthStore } from './AuthStore';
import { passwords } from './password';
import { signIns } from './signIn';

const capabilities = { ...appVersions, ...passwords, ...signIns };
type Capabilities = typeof capabilities;

declare module './AuthStore' {
  interface AuthStore extends Capabilities {}
}

Object.assign(AuthStore.prototype, capabilities);

export { AuthStore };
