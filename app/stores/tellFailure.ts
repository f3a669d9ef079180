import { alert } from '@/platform/alerts';
import { CloudError } from '@/platform/cloud';

/** For the few reads whose refusal opens a window. It stays a failure, and without a line the page alone says so. */
export function tellFailure(error: unknown): never {
  const isOffline = error instanceof CloudError && error.code === 'offline';
  if (!isOffline) alert('Error', error instanceof Error ? error.message : String(error));
  throw error;
}
