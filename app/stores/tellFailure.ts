import { logFailure } from '@/foundation/log';
import { alert } from '@/platform/alerts';

/** For lists that a person has opened to read: an empty page would look as if there were nothing. */
export const tellFailure = (what: string) => (error: unknown) => {
  logFailure(what, error);
  alert('Error', error instanceof Error ? error.message : String(error));
};
