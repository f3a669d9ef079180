import { Listening, options, withoutRepeats } from './recognition';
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

export const listen = withSay((hearing) => {
  const Recogniser = Reflect.get(globalThis, 'webkitSpeechRecognition') as (new () => BrowserRecogniser) | undefined;
  if (!Recogniser) {
    hearing.onProblem('unavailable');
    return () => {};
  }
  const recogniser = Object.assign(new Recogniser(), options);
  const listening = new Listening(hearing, () => recogniser.start());
  const { userAgent, maxTouchPoints } = navigator;
  // Tablets with Android often ask for desktop sites, and then call themselves Linux computers.
  const repeats = userAgent.includes('Android') || (userAgent.includes('X11; Linux') && maxTouchPoints > 0);
  recogniser.addEventListener('start', () => listening.started());
  recogniser.addEventListener('speechstart', () => listening.speechStarted());
  recogniser.addEventListener('result', (event) => {
    const results = Array.from((event as Heard).results);
    const pieces = results.map((result) => Array.from(result, ({ transcript }) => transcript));
    listening.hear(repeats ? withoutRepeats(pieces) : pieces, !!results.at(-1)?.isFinal);
  });
  recogniser.addEventListener('error', (event) => listening.fail((event as Event & { error: string }).error));
  recogniser.addEventListener('end', () => listening.ended());
  recogniser.start();
  return () => {
    listening.close();
    recogniser.abort();
  };
});
