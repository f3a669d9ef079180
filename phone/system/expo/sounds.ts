/*
 * Imitates sound and speech with timers and events; nothing is heard or recorded. Players and
 * recorders change their own fields and report through `emit`, mostly in a later turn of the
 * engine, so that the app has the object and its listeners by then. Speech goes the other way:
 * `start` leaves a function in `device.hear`, and whoever calls it with a text makes the app
 * receive that text as recognised.
 */
import { writeFileSync } from 'node:fs';
import { extname } from 'node:path';
import type { Device } from '../Device';
import type { Acts } from '../engine';
import { EventEmitter } from './events';

/** How long all sounds last, in seconds. */
const LENGTH = 2;

/** Sounds that the app plays or records, and speech that it understands. */
export function soundModules(device: Device): Record<string, Acts> {
  const { engine, permission } = device;

  class AudioPlayer extends EventEmitter {
    isLoaded = false;
    playing = false;
    currentTime = 0;
    duration = 0;
    constructor(private readonly source: { uri?: string } | string) {
      super();
      const uri = this.address;
      // An iPhone tells the kind of its own files by the end of their names.
      const isRefused = device.system === 'ios' && uri.startsWith('file:') && !extname(uri);
      engine.later(() => {
        if (isRefused) return this.tell({ error: 'Cannot Open' });
        Object.assign(this, { isLoaded: true, duration: LENGTH });
        this.tell();
      });
    }
    private get address() {
      return typeof this.source === 'string' ? this.source : (this.source.uri ?? '');
    }
    /**
     * `more` is spread last, so its fields join the status or replace those of the same name.
     */
    private tell(more = {}) {
      const { isLoaded, playing, currentTime, duration } = this;
      this.emit('playbackStatusUpdate', { isLoaded, playing, currentTime, duration, ...more });
    }
    play() {
      device.done.push(`plays ${this.address}`);
      this.playing = true;
      this.tell();
      // A loaded player ends after 2 * 1000 = 2000 milliseconds. If it is paused when that time is
      // up, no end is told.
      engine.later(() => {
        if (!this.playing) return;
        Object.assign(this, { playing: false, currentTime: this.duration });
        this.tell({ didJustFinish: true });
      }, this.duration * 1000);
    }
    pause() {
      this.playing = false;
      this.tell();
    }
    seekTo(time: number) {
      this.currentTime = time;
    }
  }

  class AudioRecorder extends EventEmitter {
    private begun = 0;
    prepareToRecordAsync() {}
    record() {
      this.begun = performance.now();
    }
    getStatus() {
      return { durationMillis: performance.now() - this.begun };
    }
    stop() {
      const file = device.newFile('voice.aac');
      // The four bytes of the pattern are repeated 1000 times to fill the file.
      writeFileSync(file, Buffer.alloc(4000, 'fff15080', 'hex'));
      // This event is how the app learns the file's address, since `stop` itself returns nothing.
      engine.later(() => this.emit('recordingStatusUpdate', { isFinished: true, url: `file://${file}` }));
    }
  }

  return {
    ExpoAudio: { AudioPlayer, AudioRecorder, requestRecordingPermissionsAsync: permission },
    // Films don't play here.
    ExpoVideo: { VideoPlayer: class extends EventEmitter {} },
    ExpoSpeechRecognition: {
      requestPermissionsAsync: permission,
      isRecognitionAvailable: () => true,
      // Needs `this` to be the module, because the events go out through it. An arrow function
      // would not get it.
      start(this: EventEmitter) {
        device.hear = (text) => {
          this.emit('result', { isFinal: true, results: [{ transcript: text }] });
          this.emit('end');
        };
        this.emit('start');
      },
      // Afterwards `device.hear` is undefined and no event is sent, so a caller has to check it
      // first.
      abort: () => void (device.hear = undefined),
    },
  };
}
