import {
  AudioModule,
  AudioQuality,
  IOSOutputFormat,
  type RecordingStatus,
  requestRecordingPermissionsAsync,
  setAudioModeAsync,
} from 'expo-audio';
import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import type { Recorder, Recording } from './types';

export type * from './types';

/** Good enough for speech, and small enough for a phone's connection. */
const SPEECH = {
  extension: '.aac',
  sampleRate: 22050,
  numberOfChannels: 1,
  bitRate: 32000,
  ...Platform.select({
    ios: { outputFormat: IOSOutputFormat.MPEG4AAC, audioQuality: AudioQuality.LOW },
    default: { outputFormat: 'aac_adts', audioEncoder: 'aac' },
  }),
};

export const recorder: Recorder = {
  askPermission: async () => ((await requestRecordingPermissionsAsync()).granted ? 'granted' : 'denied'),

  async start(onProgress) {
    await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
    const microphone = new AudioModule.AudioRecorder(SPEECH);
    await microphone.prepareToRecordAsync();
    const heard = new Promise<Recording>((resolve, reject) => {
      microphone.addListener('recordingStatusUpdate', ({ isFinished, url, error }: RecordingStatus) => {
        if (!isFinished) return;
        if (url) resolve({ uri: url, size: new File(url).size });
        else reject(new Error(error ?? 'Nothing was recorded.'));
      });
    });
    microphone.record();
    const clock = setInterval(() => onProgress?.(microphone.getStatus().durationMillis / 1000), 250);
    const finished = heard.finally(() => {
      clearInterval(clock);
      microphone.release();
      // Otherwise an iPhone would go on playing sounds through the earpiece.
      void setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true }).catch(() => {});
    });
    return { finished, stop: () => void microphone.stop() };
  },
};
