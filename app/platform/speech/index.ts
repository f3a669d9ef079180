import { requireOptionalNativeModule } from 'expo';
import type { ExpoSpeechRecognitionModule } from 'expo-speech-recognition';
import { options, problems } from './recognition';
import { withSay } from './say';

export type * from './types';

/** Null in Expo Go, where importing the package itself would crash the app. */
const recogniser = requireOptionalNativeModule<typeof ExpoSpeechRecognitionModule>('ExpoSpeechRecognition');

const phoneOptions = {
  ...options,
  // The library's default mode stays on afterwards, and an iPhone would play all sounds quietly.
  iosCategory: { category: 'playAndRecord', categoryOptions: ['defaultToSpeaker', 'allowBluetooth'], mode: 'default' },
} satisfies Parameters<typeof ExpoSpeechRecognitionModule.start>[0];

/** The recognition that runs now. Closing an earlier one must not stop it. */
let latest: object | undefined;

export const listen = withSay(({ onStart, onHeard, onProblem }) => {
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
    else if (from.isRecognitionAvailable()) from.start(phoneOptions);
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
