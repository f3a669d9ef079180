import { requireOptionalNativeModule } from 'expo';
import type { ExpoSpeechRecognitionModule } from 'expo-speech-recognition';
import { Listening, options, type Piece } from './recognition';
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

export const listen = withSay((hearing) => {
  if (!recogniser) {
    hearing.onProblem('unavailable');
    return () => {};
  }
  const own = {};
  latest = own;
  let isRunning = false;
  /** The pieces since the recogniser last started that cannot change any more. */
  let final: readonly Piece[] = [];
  const listening = new Listening(hearing, () => {
    final = [];
    recogniser.start(phoneOptions);
  });
  const listeners = [
    recogniser.addListener('start', () => listening.started()),
    recogniser.addListener('speechstart', () => listening.speechStarted()),
    recogniser.addListener('result', ({ results, isFinal }) => {
      const pieces = [...final, results.map(({ transcript }) => transcript)];
      listening.hear(pieces, isFinal);
      if (isFinal) final = pieces;
    }),
    // Both may still come from an earlier recognition.
    recogniser.addListener('error', ({ error }) => isRunning && listening.fail(error)),
    recogniser.addListener('end', () => isRunning && listening.ended()),
  ];
  async function start(from: NonNullable<typeof recogniser>) {
    const { granted } = await from.requestPermissionsAsync();
    if (latest !== own) return;
    if (!granted) return listening.fail('not-allowed');
    if (!from.isRecognitionAvailable()) return listening.fail('service-not-allowed');
    isRunning = true;
    from.start(phoneOptions);
  }
  start(recogniser).catch(() => listening.fail('service-not-allowed'));
  return () => {
    listening.close();
    listeners.forEach((listener) => listener.remove());
    if (latest !== own) return;
    latest = undefined;
    recogniser.abort();
  };
});
