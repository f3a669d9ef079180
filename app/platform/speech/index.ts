import { requireOptionalNativeModule } from 'expo';
import type { ExpoSpeechRecognitionErrorCode, ExpoSpeechRecognitionModule } from 'expo-speech-recognition';
import { openToSay } from './say';
import type { HearingProblem } from './types';

export type * from './types';

/** Expo Go comes without it, and the package itself would end the app there. */
const recogniser = requireOptionalNativeModule<typeof ExpoSpeechRecognitionModule>('ExpoSpeechRecognition');

const problems: Partial<Record<ExpoSpeechRecognitionErrorCode, HearingProblem>> = {
  'not-allowed': 'not-allowed',
  'service-not-allowed': 'unavailable',
  'language-not-supported': 'unavailable',
  'audio-capture': 'unavailable',
  network: 'unavailable',
};

const options = {
  lang: 'en-US',
  // What was said last often comes only as a part of the rest.
  interimResults: true,
  maxAlternatives: 5,
  continuous: true,
  // The library's own mode stays on after a try, and all sounds of an iPhone would play quietly.
  iosCategory: { category: 'playAndRecord', categoryOptions: ['defaultToSpeaker', 'allowBluetooth'], mode: 'default' },
} satisfies Parameters<typeof ExpoSpeechRecognitionModule.start>[0];

/** The try that listens. Closing an earlier one must not silence it. */
let latest: object | undefined;

export const listen = openToSay(({ onStart, onHeard, onProblem }) => {
  if (!recogniser) {
    onProblem('unavailable');
    return () => {};
  }
  const own = {};
  latest = own;
  const listeners = [
    recogniser.addListener('speechstart', onStart),
    recogniser.addListener('result', ({ results, isFinal }) =>
      onHeard(
        results.map(({ transcript }) => transcript),
        isFinal,
      ),
    ),
    recogniser.addListener('error', ({ error }) => {
      const problem = problems[error];
      if (problem) onProblem(problem);
    }),
  ];
  async function start(from: NonNullable<typeof recogniser>) {
    const { granted } = await from.requestPermissionsAsync();
    if (latest !== own) return;
    if (!granted) onProblem('not-allowed');
    else if (from.isRecognitionAvailable()) from.start(options);
    else onProblem('unavailable');
  }
  start(recogniser).catch(() => onProblem('unavailable'));
  return () => {
    listeners.forEach((listener) => listener.remove());
    if (latest !== own) return;
    latest = undefined;
    recogniser.abort();
  };
});
