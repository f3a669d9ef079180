import { strings } from '@/foundation/translator';

/** Some bars only say "Back" or "Cancel", which is no heading of their page. */
export const titleRole = (title?: string) =>
  !title || title === strings('back') || title === strings('cancel') ? 'none' : undefined;
