export interface Recording {
  /** Its address on this device. */
  readonly uri: string;
  /** In bytes. */
  readonly size?: number;
}

export interface RunningRecording {
  /** The recording, once it ended: by `stop`, or because the system took the microphone away. */
  readonly finished: Promise<Recording>;
  stop(): void;
}

export interface Recorder {
  /** Asks the person, unless they have already answered. A device without a microphone gives `denied`. */
  askPermission(): Promise<'granted' | 'denied'>;
  /** Records speech. `onProgress` gets the seconds so far, several times in each of them. */
  start(onProgress?: (seconds: number) => void): Promise<RunningRecording>;
}
