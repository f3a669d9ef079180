import { environment } from './environment';
import { guest } from './guest';
import { profiles } from './profiles';
import { signOuts } from './signOut';
import { StudentStore } from './StudentStore';

type Capabilities = typeof environment & typeof guest & typeof profiles & typeof signOuts;

declare module './StudentStore' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface StudentStore extends Capabilities {}
}

// On the prototype each action is found and bound like one that stands in the class.
Object.assign(StudentStore.prototype, environment, guest, profiles, signOuts);

export { StudentStore };
