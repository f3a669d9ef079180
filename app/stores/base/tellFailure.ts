import { alert } from '@/platform/alerts';
import { failedWith } from '@/platform/cloud';
import { failureText } from './failureText';

/**
 * For reads whose failure is told by an alert. Without a connection there is none, since the page says that itself. The
 * failure is passed on in any case.
 */
export function tellFailure(error: unknown): never {
  if (!failedWith('offline', error)) alert('Error', failureText(error));
  throw error;
}
