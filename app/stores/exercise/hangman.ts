/** So many wrong letters end a game. */
const TRIES = 4;

const letters = (word: string) => new Set(word.match(/[A-Z]/g));

/** How a game stands after these letters. What is no letter of the keyboard stands there from the start. */
export function gameOf(answer: string, used: readonly string[]) {
  const word = answer.toUpperCase();
  const asked = letters(word);
  const wrong = used.filter((letter) => !asked.has(letter)).length;
  const isWon = asked.size > 0 && [...asked].every((letter) => used.includes(letter));
  return {
    wrong,
    /** Nothing while it is being played. */
    isWon: isWon ? true : wrong >= TRIES ? false : null,
    signs: Array.from(word, (sign) => ({ sign, isFound: !asked.has(sign) || used.includes(sign) })),
  };
}
