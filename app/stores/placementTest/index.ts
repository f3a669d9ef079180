import { usePageStore } from '../pageStores';
import { essays } from './essays';
import { handingIn } from './handingIn';
import { leading } from './leading';
import { questionSets } from './questionSets';
import { running } from './running';
import { starting } from './starting';
import { TestRunStore } from './TestRunStore';

const capabilities = { ...essays, ...handingIn, ...leading, ...questionSets, ...running, ...starting };
type Capabilities = typeof capabilities;

declare module './TestRunStore' {
  interface TestRunStore extends Capabilities {}
}

Object.assign(TestRunStore.prototype, capabilities);

export { TestRunStore };

export const useTestRun = () => usePageStore('testRun', TestRunStore);
