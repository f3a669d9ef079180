/** Finds the ends of Khmer words, which have no spaces between them. Only browsers can do this. */
const khmerWords = 'Segmenter' in Intl ? new Intl.Segmenter('km', { granularity: 'word' }) : undefined;

/** Splits a text where a line may end. Spaces stay with the word before them. */
export function wordsOf(text: string): readonly string[] {
  const parts = text.match(/[^\s\u200b]+[\s\u200b]*|[\s\u200b]+/g) ?? [text];
  if (!khmerWords || !/[\u1780-\u17ff]/.test(text)) return parts;
  return parts.flatMap((part) => {
    const words = Array.from(khmerWords.segment(part), ({ segment }) => segment);
    // Keeps signs such as a full stop with the word before them.
    return words.reduce<string[]>(
      (lines, word) =>
        /^[\p{L}\p{N}]/u.test(word) || !lines.length ? [...lines, word] : [...lines.slice(0, -1), lines.at(-1) + word],
      [],
    );
  });
}
