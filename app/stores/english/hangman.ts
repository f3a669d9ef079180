import { asText } from '@/foundation/html/markup';

/** The number of wrong letters that ends a game. */
const TRIES = 4;

const letters = (word: string) => new Set(word.match(/[A-Z]/g));

/** The state of a game after these letters. Signs that are not on the keyboard are visible from the start. */
export function gameOf(answer: string, used: readonly string[]) {
  const word = asText(answer).toUpperCase();
  const asked = letters(word);
  const wrong = used.filter((letter) => !asked.has(letter)).length;
  const isWon = asked.size > 0 && [...asked].every((letter) => used.includes(letter));
  return {
    wrong,
    /** Null while the game is running. */
    isWon: isWon ? true : wrong >= TRIES ? false : null,
    signs: Array.from(word, (sign) => ({ sign, isFound: !asked.has(sign) || used.includes(sign) })),
  };
}
