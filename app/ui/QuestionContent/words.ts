/** Knows where Khmer words end, which no blank tells. Only browsers have it. */
const khmerWords = 'Segmenter' in Intl ? new Intl.Segmenter('km', { granularity: 'word' }) : undefined;

/** The places where a line may end. The parts keep the blanks behind them. */
export function wordsOf(text: string): readonly string[] {
  const parts = text.split(/(?<=[\s\u200b])(?=[^\s\u200b])/);
  if (!khmerWords || !/[\u1780-\u17ff]/.test(text)) return parts;
  return parts.flatMap((part) => {
    const words = Array.from(khmerWords.segment(part), ({ segment }) => segment);
    // A sign that ends something stays with it.
    return words.reduce<string[]>(
      (lines, word) =>
        /^[\p{L}\p{N}]/u.test(word) || !lines.length ? [...lines, word] : [...lines.slice(0, -1), lines.at(-1) + word],
      [],
    );
  });
}
