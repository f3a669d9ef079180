/** What the device's recogniser does in a test. */
export const device: {
  /** How often it was started. */
  starts: number;
  /** The error that it meets at each start, before or after it has told that it listens. It may end without one. */
  failure?: { error?: string; isStarted: boolean };
  /** The one that listens now. */
  recogniser?: Recogniser;
} = { starts: 0 };

interface Result extends Array<{ transcript: string }> {
  isFinal: boolean;
}
type Hear = (event?: object) => void;

/** Keeps to the standard: each event has all results since the start. A further one begins with a blank. */
class Recogniser {
  protected results: readonly Result[] = [];
  private readonly listeners = new Map<string, Hear>();

  addEventListener(name: string, hear: Hear) {
    this.listeners.set(name, hear);
  }
  start() {
    device.starts++;
    device.recogniser = this;
    this.results = [];
    const { failure } = device;
    if (failure?.isStarted ?? true) this.tell('start');
    if (failure) setTimeout(() => this.end(failure.error), 25);
  }
  abort() {}

  /** The person says one of these texts in one breath. */
  hear(texts: readonly string[], isFinal: boolean) {
    const blank = this.results.length ? ' ' : '';
    this.add(
      texts.map((text) => blank + text),
      isFinal,
    );
  }
  /** The person was silent for long. */
  pause() {
    this.end(this.results.length ? undefined : 'no-speech');
  }
  end(error?: string) {
    if (error) this.tell('error', { error });
    this.tell('end');
  }
  protected add(texts: readonly string[], isFinal: boolean) {
    const result = Object.assign(
      texts.map((transcript) => ({ transcript })),
      { isFinal },
    );
    this.results = [...this.results, result];
    this.tell('result', { results: this.results });
  }
  protected tell(name: string, event?: object) {
    this.listeners.get(name)?.(event);
  }
}

class SafariRecogniser extends Recogniser {
  override hear(texts: readonly string[], isFinal: boolean) {
    this.add(texts, isFinal);
  }
}

/** Each word is a further result, which repeats all words before it. Each breath ends the recognition. */
class AndroidRecogniser extends Recogniser {
  override hear(texts: readonly string[], isFinal: boolean) {
    const spoken = texts.map((text) => text.split(' '));
    const length = Math.max(...spoken.map((words) => words.length));
    for (let count = 1; count <= length; count++) {
      this.add(
        spoken.map((words) => words.slice(0, count).join(' ')),
        isFinal || count < length,
      );
    }
    this.add([''], true);
    this.end();
  }
}

/** What the app on a phone uses. Each event has one piece. */
class PhoneRecogniser extends Recogniser {
  addListener(name: string, hear: Hear) {
    this.addEventListener(name, hear);
    return { remove: () => this.addEventListener(name, () => {}) };
  }
  requestPermissionsAsync = async () => ({ granted: true });
  isRecognitionAvailable = () => true;
  protected override tell(name: string, event?: { results?: readonly Result[] }) {
    const results = event?.results?.at(-1);
    super.tell(name, results ? { results, isFinal: results.isFinal } : event);
  }
}
export const phone = new PhoneRecogniser();

const browsers = {
  'browsers on computers': { webkitSpeechRecognition: Recogniser, userAgent: 'X11; Linux x86_64' },
  Safari: { webkitSpeechRecognition: SafariRecogniser, userAgent: 'iPhone; CPU iPhone OS 18_0 like Mac OS X' },
  'browsers on Android': { webkitSpeechRecognition: AndroidRecogniser, userAgent: 'Linux; Android 14; K' },
  'browsers on Android that ask for desktop sites': {
    webkitSpeechRecognition: AndroidRecogniser,
    userAgent: 'X11; Linux x86_64',
    maxTouchPoints: 5,
  },
};
export type Browser = keyof typeof browsers;

export function openIn(browser: Browser) {
  const { webkitSpeechRecognition, ...navigator } = browsers[browser];
  Object.defineProperty(globalThis, 'navigator', { configurable: true, value: navigator });
  Object.assign(globalThis, { webkitSpeechRecognition });
}
