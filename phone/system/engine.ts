import vm from 'node:vm';

/** What the engine of phones lacks. A script that needs it fails there, so it has to fail here. */
const MISSING = ['Atomics', 'Iterator', 'SharedArrayBuffer', 'WebAssembly'];
const MISSING_IN_INTL = ['DisplayNames', 'DurationFormat', 'ListFormat', 'Locale', 'PluralRules', 'Segmenter'];

/** Functions and values that come from the app's script, or go to it. */
export type Untyped = any;

export type Acts = Record<string, Untyped>;

/** Runs the app's script, apart from everything else in this process. */
export class Engine {
  readonly globals: Untyped;
  private readonly context = vm.createContext({});
  private readonly timers = new Map<number, NodeJS.Timeout>();
  private lastTimer = 0;
  private isClosed = false;
  private ends: (() => void)[] = [];

  constructor(readonly fail: (error: unknown) => void) {
    this.globals = vm.runInContext('globalThis', this.context);
    for (const name of MISSING) delete this.globals[name];
    for (const name of MISSING_IN_INTL) delete this.globals.Intl[name];
    const { later, stop, handOver } = this;
    const encoder = new TextEncoder();
    Object.assign(this.globals, {
      global: this.globals,
      HermesInternal: { hasPromise: () => true },
      setTimeout: (act: Untyped, ms?: number, ...args: unknown[]) => later(() => act(...args), ms),
      setInterval: (act: Untyped, ms: number, ...args: unknown[]) =>
        this.keep(setInterval(() => this.run(() => act(...args)), ms)),
      requestAnimationFrame: (act: Untyped) => later(() => act(performance.now()), 16),
      clearTimeout: stop,
      clearInterval: stop,
      cancelAnimationFrame: stop,
      nativePerformanceNow: () => performance.now(),
      TextEncoder: class {
        encode = (text = '') => handOver(encoder.encode(text));
      },
      atob,
      btoa,
    });
  }

  private keep(timer: NodeJS.Timeout) {
    this.timers.set(++this.lastTimer, timer);
    return this.lastTimer;
  }

  /** Does something as soon as no script runs, unless the app has ended by then. */
  later = (act: () => void, ms = 0) => this.keep(setTimeout(() => this.run(act), ms));

  stop = (id: number) => clearTimeout(this.timers.get(id));

  run = (act: () => void) => {
    if (this.isClosed) return;
    try {
      act();
    } catch (error) {
      this.fail(error);
    }
  };

  load = (script: vm.Script) => this.run(() => script.runInContext(this.context));

  /** Gives the app a value in its own classes. Otherwise it would not know an error or a list by `instanceof`. */
  handOver = (value: Untyped): Untyped => {
    const own = this.globals;
    const { handOver } = this;
    if (value instanceof Promise)
      return new own.Promise((resolve: Untyped, reject: Untyped) =>
        value.then(
          (result) => resolve(handOver(result)),
          (error) => reject(handOver(error)),
        ),
      );
    if (value instanceof Error) return Object.assign(new own.Error(value.message), value);
    if (value instanceof Uint8Array) return new own.Uint8Array(value);
    if (value instanceof Array) return own.Array.from(value, handOver);
    if (value && Object.getPrototypeOf(value) === Object.prototype)
      return own.Object.fromEntries(Object.entries(value).map(([name, part]) => [name, handOver(part)]));
    return value;
  };

  /** Makes a native module of what is played. Its other methods do nothing. */
  asModule = (acts: Acts): Untyped =>
    new Proxy(acts, {
      get: (_, name: string) => {
        const act = acts[name];
        if (name in acts && typeof act !== 'function') return this.handOver(act);
        // Otherwise `await` would take the module for a promise.
        if (name === 'then') return undefined;
        return (...args: unknown[]) => this.call(() => (act ? act.apply(acts, args) : {}));
      },
    });

  /** Lets the app use a class of the phone. */
  asClass(made: Untyped) {
    const { call } = this;
    for (let { prototype } = made; prototype !== Object.prototype; prototype = Object.getPrototypeOf(prototype)) {
      for (const [name, { value }] of Object.entries(Object.getOwnPropertyDescriptors(prototype))) {
        if (name === 'constructor' || typeof value !== 'function') continue;
        prototype[name] = function act(...args: unknown[]) {
          return call(() => value.apply(this, args));
        };
      }
    }
    return made;
  }

  /** Does what a script asks of the phone. */
  call = (act: () => unknown) => {
    try {
      return this.handOver(act());
    } catch (error) {
      throw this.handOver(error);
    }
  };

  onClose(act: () => void) {
    this.ends.push(act);
  }

  close() {
    this.isClosed = true;
    for (const end of this.ends) end();
    for (const timer of this.timers.values()) clearTimeout(timer);
  }
}
