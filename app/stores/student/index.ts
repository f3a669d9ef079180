import { guest } from './guest';
import { environment } from './environment';
import { StudentStore } from './StudentStore';

type Capabilities = typeof guest & typeof environment;

declare module './StudentStore' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface StudentStore extends Capabilities {}
}

// On the prototype each action is found and bound like one that stands in the class.
Object.assign(StudentStore.prototype, guest, environment);

export { StudentStore };
