import type { ReactNode } from 'react';
import type { Language } from '@/foundation/translator';

/**
 * The letters of a text, which decide on its font. `mixed` is English with a few Khmer words: it has the English font,
 * but higher lines.
 */
export type Letters = 'latin' | 'khmer' | 'mixed';

const holds = (content: ReactNode, letters: RegExp): boolean =>
  typeof content === 'string'
    ? letters.test(content)
    : Array.isArray(content) && content.some((part: ReactNode) => holds(part, letters));

/** Stored texts may be Khmer even when the app is set to English. */
export function lettersOf(language: Language, content: ReactNode): Letters {
  if (language === 'kh') return 'khmer';
  if (!holds(content, /[\u1780-\u17ff]/)) return 'latin';
  return holds(content, /[a-z]/i) ? 'mixed' : 'khmer';
}
