import { finishFirst } from '../version';
import type { Recorder, Recording } from './types';

export type * from './types';

/** Phones play the first one best, but not every browser can write it. */
const FORMATS = ['audio/mp4;codecs=mp4a.40.2', 'audio/webm;codecs=opus'];

const listen = () => navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } });
const release = (microphone: MediaStream) => microphone.getTracks().forEach((track) => track.stop());

export const recorder: Recorder = {
  async askPermission() {
    // Browsers have no microphone for pages without https.
    if (!navigator.mediaDevices || typeof MediaRecorder === 'undefined') return 'denied';
    const known = await navigator.permissions?.query({ name: 'microphone' }).catch(() => null);
    if (known && known.state !== 'prompt') return known.state;
    return listen().then(
      (microphone) => {
        release(microphone);
        return 'granted';
      },
      () => 'denied',
    );
  },

  async start(onProgress) {
    const microphone = await listen();
    const mimeType = FORMATS.find((format) => MediaRecorder.isTypeSupported(format));
    const recording = new MediaRecorder(microphone, { mimeType, audioBitsPerSecond: 32000 });
    const parts: Blob[] = [];
    const began = Date.now();
    const clock = setInterval(() => onProgress?.((Date.now() - began) / 1000), 250);
    const finished = new Promise<Recording>((resolve, reject) => {
      recording.ondataavailable = ({ data }) => parts.push(data);
      // Also called after a failure, and when the microphone is unplugged. What was recorded until then is kept.
      recording.onstop = () => {
        clearInterval(clock);
        release(microphone);
        const sound = new Blob(parts, { type: recording.mimeType });
        if (sound.size) resolve({ uri: URL.createObjectURL(sound), size: sound.size });
        else reject(new Error('Nothing was recorded.'));
      };
    });
    recording.start();
    return { finished: finishFirst(finished), stop: () => recording.state !== 'inactive' && recording.stop() };
  },
};
