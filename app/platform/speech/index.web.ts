import { options, problems } from './recognition';
import { withSay } from './say';

export type * from './types';

interface Heard extends Event {
  resultIndex: number;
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
  const hear = (name: string, act: (event: Event) => void) =>
    recogniser.addEventListener(name, (event) => isOpen && act(event));
  hear('speechstart', onStart);
  hear('result', (event) => {
    const { results, resultIndex } = event as Heard;
    const result = results[resultIndex];
    // From the second result on, texts begin with a blank.
    if (result)
      onHeard(
        Array.from(result, ({ transcript }) => transcript.trim()),
        result.isFinal,
      );
  });
  hear('error', (event) => {
    const problem = problems[(event as Event & { error: string }).error];
    if (problem) onProblem(problem);
  });
  // Some browsers have a recogniser that ends before it starts, without an error.
  let hasStarted = false;
  hear('start', () => (hasStarted = true));
  hear('end', () => !hasStarted && onProblem('unavailable'));
  recogniser.start();
  return () => {
    isOpen = false;
    recogniser.abort();
  };
});
