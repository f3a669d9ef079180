import { strings } from '@/foundation/translator';

/** Some bars only say "Back", which is no heading of their page. */
export const titleRole = (title?: string) => (!title || title === strings('back') ? 'none' : undefined);
