import type { BookSection } from '@/foundation/records';
import { translator } from '@/foundation/translator';

/** The name of a section, a genre or a slide. If there is no Khmer name, it is the English one. */
export const shelfName = ({ name, nameKh }: Pick<BookSection, 'name' | 'nameKh'>) =>
  translator.locale === 'kh' ? nameKh || name : name;
