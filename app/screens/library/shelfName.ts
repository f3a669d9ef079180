import type { BookSection } from '@/foundation/records';
import { translator } from '@/foundation/translator';

/** The name of a section, a genre or a slide. Without a Khmer one, the English one stands in. */
export const shelfName = ({ name, nameKh }: Pick<BookSection, 'name' | 'nameKh'>) =>
  translator.locale === 'kh' ? nameKh || name : name;
