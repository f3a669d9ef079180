import { requireOptionalNativeModule } from 'expo';
import type { ExpoSpeechRecognitionModule } from 'expo-speech-recognition';
import { options, type Piece, problems, wholeTexts } from './recognition';
import { withSay } from './say';

export type * from './types';

/** Whether a browser has to understand the speech. Then another one may be able to. */
export const isByBrowser: boolean = false;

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
  let isRunning = false;
  let before: readonly Piece[] = [];
  let piece: Piece = [];
  const endPiece = () => {
    before = [...before, piece];
    piece = [];
  };
  const listeners = [
    recogniser.addListener('speechstart', onStart),
    recogniser.addListener('result', ({ results, isFinal }) => {
      piece = results.map(({ transcript }) => transcript);
      onHeard(wholeTexts([...before, piece]), isFinal);
      if (isFinal) endPiece();
    }),
    recogniser.addListener('error', ({ error }) => {
      const problem = problems[error];
      if (!problem) return;
      isRunning = false;
      onProblem(problem);
    }),
    // After a silence, a recogniser ends by itself.
    recogniser.addListener('end', () => {
      if (!isRunning) return;
      endPiece();
      recogniser.start(phoneOptions);
    }),
  ];
  async function start(from: NonNullable<typeof recogniser>) {
    const { granted } = await from.requestPermissionsAsync();
    if (latest !== own) return;
    if (!granted) return onProblem('not-allowed');
    if (!from.isRecognitionAvailable()) return onProblem('unavailable');
    isRunning = true;
    from.start(phoneOptions);
  }
  start(recogniser).catch(() => onProblem('unavailable'));
  return () => {
    listeners.forEach((listener) => listener.remove());
    if (latest !== own) return;
    latest = undefined;
    recogniser.abort();
  };
});
