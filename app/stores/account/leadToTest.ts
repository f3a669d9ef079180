import type { Navigation } from '@/foundation/routes';
import { offline } from '@/platform/cloud/patience';
import { same } from '../base/actions';
import { pageStoreOf } from '../pageStores';
import { retryWhenOnline } from '../base/reads';
import type { Asker } from '../placementTest/leading';
import type { Stores } from '../registry';

/** Opens the page on which the student goes on with the placement test. The code for it is only loaded now. */
export async function leadToTest(stores: Stores, navigation: Navigation, by: Asker = 'nobody'): Promise<void> {
  const isSame = same(() => stores.student.uid);
  const { TestRunStore } = await retryWhenOnline(() => import('../placementTest').catch(offline), isSame);
  if (isSame()) await pageStoreOf(stores, 'testRun', TestRunStore).leadBack(navigation, by);
}
