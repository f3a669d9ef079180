import { options, type Piece, problems, wholeTexts } from './recognition';
import { withSay } from './say';

export type * from './types';

/** Whether a browser has to understand the speech. Then another one may be able to. */
export const isByBrowser: boolean = true;

interface Heard extends Event {
  /** All pieces since the start. The last ones may still change. */
  results: ArrayLike<ArrayLike<{ transcript: string }> & { isFinal: boolean }>;
}
interface BrowserRecogniser extends EventTarget {
  lang: string;
  interimResults: boolean;
  maxAlternatives: number;
  continuous: boolean;
  start(): void;
  abort(): void;
}

export const listen = withSay(({ onStart, onHeard, onProblem }) => {
  const Recogniser = Reflect.get(globalThis, 'webkitSpeechRecognition') as (new () => BrowserRecogniser) | undefined;
  if (!Recogniser) {
    onProblem('unavailable');
    return () => {};
  }
  const recogniser = Object.assign(new Recogniser(), options);
  let isOpen = true;
  /** From before the recogniser ended and started again. */
  let before: readonly Piece[] = [];
  let pieces: readonly Piece[] = [];
  const hear = (name: string, act: (event: Event) => void) =>
    recogniser.addEventListener(name, (event) => isOpen && act(event));
  hear('speechstart', onStart);
  hear('result', (event) => {
    const results = Array.from((event as Heard).results);
    pieces = results.map((result) => Array.from(result, ({ transcript }) => transcript));
    onHeard(wholeTexts([...before, ...pieces]), !!results.at(-1)?.isFinal);
  });
  hear('error', (event) => {
    const problem = problems[(event as Event & { error: string }).error];
    if (!problem) return;
    isOpen = false;
    onProblem(problem);
  });
  let hasStarted = false;
  hear('start', () => (hasStarted = true));
  hear('end', () => {
    // Some browsers have a recogniser that ends before it starts, without an error.
    if (!hasStarted) return onProblem('unavailable');
    // After a silence, a recogniser ends by itself.
    before = [...before, ...pieces];
    pieces = [];
    hasStarted = false;
    recogniser.start();
  });
  recogniser.start();
  return () => {
    isOpen = false;
    recogniser.abort();
  };
});
