export interface Recording {
  /** Where it lies on this device. */
  readonly uri: string;
  /** In bytes. */
  readonly size?: number;
}

export interface RunningRecording {
  /** What was heard, once it ended: by `stop`, or because the system took the microphone away. */
  readonly finished: Promise<Recording>;
  stop(): void;
}

export interface Recorder {
  /** Asks the person, unless they have answered before. A device without a microphone denies. */
  askPermission(): Promise<'granted' | 'denied'>;
  /** Records speech. `onProgress` hears how many seconds there are, some times in each of them. */
  start(onProgress?: (seconds: number) => void): Promise<RunningRecording>;
}
