import type { Recorder, Recording } from './types';

export type * from './types';

/** What the person in front of the device does with the microphone. */
export const microphone = {
  allowed: true,
  /** Speaks for so many seconds. */
  speak: (_seconds: number) => {},
};

export const recorder: Recorder = {
  askPermission: async () => (microphone.allowed ? 'granted' : 'denied'),
  async start(onProgress) {
    let seconds = 0;
    microphone.speak = (more) => onProgress?.((seconds += more));
    let stop = () => {};
    const finished = new Promise<Recording>((resolve) => {
      stop = () => resolve({ uri: 'file:///device/cache/recording.aac', size: 4000 * seconds });
    });
    return { finished, stop };
  },
};
