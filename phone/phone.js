// A phone that is not there: it runs the app's real bundle for Android or iOS, with React Native's own renderer, and
// plays the system around it. People act on it by `tap`, `write`, `scroll` and `back`, and it tells what can be read.
import { Buffer } from 'node:buffer';
import { randomUUID } from 'node:crypto';
import fs from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import path from 'node:path';
import vm from 'node:vm';
import { fonts, layOut, prepareYoga, textOf } from './layout';
import { expoModules } from './sources';

/**
 * Relative to the working directory: `start` reads the scripts in `native` below it, so the
 * process has to run from the folder that holds `phone`.
 */
const here = 'phone';
export const sleep = (ms) => new Promise((resolve) => setTimeout(resolve, ms));

/** What the engine of phones, Hermes, does not have. Scripts of the app that need it fail there, so they must fail here. */
const NOT_ON_PHONES = ['SharedArrayBuffer', 'Atomics', 'WebAssembly', 'Iterator', 'console'];
/**
 * Deleted from the `Intl` of the phone's own context, which leaves Node's `Intl` as it is.
 */
const NOT_IN_INTL = [
  'Segmenter',
  'RelativeTimeFormat',
  'PluralRules',
  'ListFormat',
  'DisplayNames',
  'Locale',
  'DurationFormat',
  'supportedValuesOf',
];

/** What Hermes and React Native's own core have beyond the language. */
const ENGINE = `(Buffer) => {
  globalThis.TextEncoder = class TextEncoder {
    get encoding() { return 'utf-8'; }
    encode(text = '') { return new Uint8Array(Buffer.from(String(text))); }
    encodeInto(text, into) { const all = Buffer.from(text); const part = all.subarray(0, into.length); into.set(part); return { read: text.length, written: part.length }; }
  };
  globalThis.btoa = (text) => Buffer.from(String(text), 'latin1').toString('base64');
  globalThis.atob = (text) => Buffer.from(String(text), 'base64').toString('latin1');
}`;

/**
 * These three live as long as the process and are shared by all phones in it, so that only the
 * first one pays for compiling the bundle, listing its resources and reading the module
 * definitions. Each phone still runs the compiled script in a context of its own.
 */
const scripts = new Map();
const resources = new Map();
const definitions = new Map();

/**
 * One phone with one run of the app: construct it, `start` it, act on it, `close` it. Most things
 * that go wrong inside the app are gathered in `failures` rather than thrown, so whoever drives
 * the phone has to look there too. `start`, and actions that do not find what they need, do throw.
 */
export class Phone {
  system = 'android';
  window = { width: 360, height: 780 };
  insets = { top: 24, right: 0, bottom: 24, left: 0 };
  fontScale = 1;
  speed = 4;
  allows = true;
  isOffline = false;
  isExpoGo = false;
  readsAloud = false;
  position = { latitude: 11.55, longitude: 104.92 };
  soundLength = 2;
  storage = new Map();
  disk;
  /** What went wrong: exceptions, red screens, texts outside of a Text, wrong calls to the system. */
  failures = [];
  warnings = [];
  notes = [];
  missing = new Set();
  unplayed = new Set();
  calls = new Map();
  wrongProps = new Map();
  alerts = [];
  sockets = new Set();
  fonts = fonts;
  objects = new Map();
  animatedEvents = [];
  leaves = 0;
  /** @type {any} */
  pages;
  /** @type {any} */
  hears;
  /** @type {any} */
  follows;

  /**
   * The settings are laid over the field defaults above, so any field can be set from outside. The
   * bundle and the packages are needed: the resources are looked up beside the first, and `ws` is
   * resolved from the second.
   */
  constructor({ bundle, packages, ...settings }) {
    Object.assign(this, settings, { bundle, packages });
    this.folder = path.dirname(bundle);
    // A phone that is given the `disk` of an earlier one finds that one's files again; otherwise
    // it starts on a new, empty folder.
    this.disk ??= fs.mkdtempSync(path.join(tmpdir(), 'phone-'));
    for (const folder of ['files', 'cache']) fs.mkdirSync(path.join(this.disk, folder), { recursive: true });
  }

  /**
   * Gives the error back, so that a caller can record and throw it in one step, as `start` does.
   * The kind matters: `ended` reads it to tell whether the app is still alive.
   */
  fail(kind, error) {
    const text = `${error?.stack ?? error}`;
    this.failures.push({ kind, message: `${error?.message ?? error}`, text, page: this.page });
    return error;
  }
  note(kind, what) {
    this.notes.push({ kind, what });
  }
  called(where, args) {
    this.calls.set(where, (this.calls.get(where) ?? 0) + 1);
  }

  /** Notes which kinds of values each property of a native view gets: a wrong one can close the app on Android. */
  kinds = new Map();
  /**
   * Short strings are kept as they are, since they tend to be one of a few choices, and longer
   * ones count as `text`. An opacity of NaN on a view called RCTView adds `NaN` under
   * `RCTView.opacity`, and the string row adds its quoted form. Null and undefined leave no trace.
   */
  sawView(name, props) {
    for (const key in props) {
      const value = props[key];
      const id = `${name}.${key}`;
      if (value === null || value === undefined) continue;
      const kind =
        typeof value === 'number'
          ? Number.isFinite(value)
            ? 'number'
            : `${value}`
          : typeof value === 'string'
            ? value.length < 24
              ? JSON.stringify(value)
              : 'text'
            : Array.isArray(value)
              ? 'list'
              : typeof value;
      // `Map.set` returns the map, hence the second `get`. At most 12 kinds are kept for a
      // property, which bounds those with ever new short strings.
      const all = this.kinds.get(id) ?? this.kinds.set(id, new Set()).get(id);
      if (all.size < 12) all.add(kind);
    }
  }

  /**
   * The order counts: the native side and all globals have to stand before the bundle runs,
   * because the bundle reads them while it loads, and the app can be run only after the bundle has
   * registered `AppRegistry`. Throws if the bundle throws or registers no app.
   */
  async start() {
    await prepareYoga();
    // The context has its own `Object`, `Promise` and so on, apart from Node's and from those of
    // other phones. `rejections` relies on this to tell whose promise has failed.
    const globals = vm.createContext(Object.create(null), { name: 'phone' });
    const window = vm.runInContext('globalThis', globals);
    this.window_ = window;
    // Done before any script of the app can look. `console` goes as well, and comes back below as
    // one that passes its lines to `logged`.
    for (const name of NOT_ON_PHONES) delete window[name];
    for (const name of NOT_IN_INTL) delete window.Intl[name];
    const timers = (this.timers = new Set());
    // Wraps every timer callback of the app: after `close` it does nothing, and an exception goes
    // to `uncaught`, where it would otherwise end the whole Node process.
    const guard =
      (act) =>
      (...args) => {
        if (this.isClosed) return;
        try {
          act(...args);
        } catch (error) {
          this.uncaught(error);
        }
      };
    // Node's timers are objects, but the app gets a plain number, as on a phone. `ids` leads from
    // that number to Node's timer, and `timers` holds the pending ones for `close`. Both `ids` and
    // `last` are declared further down, which works because nothing calls this before then.
    const once = (act, time = 0, ...args) => {
      const id = setTimeout(() => {
        timers.delete(id);
        guard(act)(...args);
      }, time);
      timers.add(id);
      ids.set(++last, id);
      return last;
    };
    const ids = new Map();
    let last = 0;
    // Serves timeouts, intervals and animation frames alike, as all of them take their numbers
    // from `last`. An unknown or already stopped number does nothing.
    const stop = (id) => {
      const timer = ids.get(id);
      clearTimeout(timer);
      clearInterval(timer);
      timers.delete(timer);
      ids.delete(id);
    };
    const require = createRequire(path.join(this.packages, 'package.json'));
    if (!definitions.has(this.system)) definitions.set(this.system, expoModules(this.packages, this.system));
    const host = {
      phone: this,
      fs,
      path,
      Buffer,
      textOf,
      layOut,
      definitions: definitions.get(this.system),
      WebSocket: require('ws'),
      fetch,
      AbortController,
      URL,
      later: (act) => once(act, 0),
      setTimeout: once,
      clearTimeout: stop,
      now: () => performance.now(),
      uuid: randomUUID,
      readFile: (uri) => fs.readFileSync(decodeURIComponent(uri.replace(/^file:\/\//, ''))),
      // A function and not the value, because `modules` is itself made from this host and does not
      // exist yet.
      modules: () => this.modules,
    };
    // Reads and runs the script anew for each phone, so its state is never shared. With
    // `parsingContext` its globals are those of the app, and the objects and errors it makes pass
    // the app's `instanceof`. What it needs from Node comes in only through the host.
    const load = (name) => {
      const file = path.join(here, 'native', `${name}.js`);
      const module = { exports: {} };
      vm.compileFunction(fs.readFileSync(file, 'utf8'), ['module'], { filename: file, parsingContext: globals })(
        module,
      );
      return module.exports;
    };
    // Comes before the modules and expo, so that both find `screen` on the host.
    host.screen = this.screen = load('screen')(host);
    this.modules = load('modules')(host);
    const callable = (this.callable = new Map());
    // Makes one line of what was logged: errors with message and stack, objects as JSON, and `…`
    // for those that JSON cannot write, such as circular ones.
    const text = (args) =>
      args
        .map((one) =>
          one?.stack
            ? `${one.message ?? ''}\n${one.stack}`
            : typeof one === 'object'
              ? (() => {
                  try {
                    return JSON.stringify(one);
                  } catch {
                    return '…';
                  }
                })()
              : `${one}`,
        )
        .join(' ');
    const log =
      (level) =>
      (...args) => {
        this.logged(level, text(args));
      };
    Object.assign(window, {
      setTimeout: once,
      clearTimeout: stop,
      clearInterval: stop,
      setInterval: (act, time, ...args) => {
        const id = setInterval(guard(act), Math.max(time ?? 0, 1), ...args);
        timers.add(id);
        ids.set(++last, id);
        return last;
      },
      // Goes through `once`, so a frame is guarded and can be cancelled like a timeout. 16 ms
      // stand for a frame at about 60 a second.
      requestAnimationFrame: (act) => once(() => act(performance.now()), 16),
      cancelAnimationFrame: stop,
      nativePerformanceNow: () => performance.now(),
      // The level comes second here and as a number; `logged` takes it first and knows both the
      // numbers and the names.
      nativeLoggingHook: (message, level) => this.logged(level, message),
      nativeFabricUIManager: this.screen.ui,
      RN$Bridgeless: true,
      // What is kept is the function that makes the module, not the module, which is why every use
      // of `callable` ends in a call.
      RN$registerCallableModule: (name, make) => callable.set(name, make),
      __turboModuleProxy: this.modules.get,
      nativeModuleProxy: vm.runInContext(
        '(get) => new Proxy({}, { get: (_, name) => typeof name === "string" ? get(name) ?? undefined : undefined })',
        globals,
      )(this.modules.get),
      HermesInternal: {
        hasPromise: () => true,
        hasES6Class: () => true,
        // Does nothing: promises that fail without a handler reach the phone through the process
        // listener at the end and `untold`.
        enablePromiseRejectionTracker: () => {},
        getRuntimeProperties: () => ({ 'OSS Release Version': 'for RN 0.85.3', Build: 'Release' }),
        concat: undefined,
      },
      console: {
        log: log('log'),
        info: log('info'),
        debug: log('debug'),
        warn: log('warn'),
        error: log('error'),
        trace: log('trace'),
        group() {},
        groupEnd() {},
        groupCollapsed() {},
        table() {},
        time() {},
        timeEnd() {},
        assert() {},
      },
    });
    window.global = window;
    // Evaluated inside the context, so that `encode` copies Node's buffer into the app's own kind
    // of `Uint8Array`. Only `Buffer` is handed in from outside.
    vm.runInContext(ENGINE, globals)(Buffer);
    if (this.views_ !== false) window.RN$LegacyInterop_UIManager_getConstants = () => ({});
    window.expo = load('expo')(host);
    this.expo = window.expo;
    this.untold = (reason) => {
      if (!this.isClosed) this.fail('promise without an end to its failure', reason);
    };
    // `close` takes this entry out again; until then it ties the context's promises to this phone.
    rejections.set(window.Promise.prototype, this);

    // The school's address in the bundle is replaced by `home` before compiling, as a compiled
    // script can no longer be changed. Later phones with the same bundle path reuse the result.
    if (!scripts.has(this.bundle))
      scripts.set(
        this.bundle,
        new vm.Script(fs.readFileSync(this.bundle, 'utf8').replaceAll('http://school.test', this.home), {
          filename: path.basename(this.bundle),
        }),
      );
    this.isCovered = true;
    try {
      scripts.get(this.bundle).runInContext(globals);
    } catch (error) {
      // `ended` looks for this kind. The error is also thrown on, since without a whole bundle
      // there is nothing to run.
      this.fail('the bundle ends', error);
      throw error;
    }
    const registry = callable.get('AppRegistry')?.();
    if (!registry) throw this.fail('start', new Error('The bundle registers no app'));
    registry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
    return this;
  }

  /**
   * The app's own handler comes first, as on a phone. The failure is recorded here only if the
   * bundle has not yet set up `ErrorUtils`, or if the handler itself throws.
   */
  uncaught(error) {
    const { ErrorUtils } = this.window_;
    if (ErrorUtils) {
      try {
        ErrorUtils.reportFatalError(error);
        return;
      } catch {}
    }
    this.fail('exception', error);
  }

  /**
   * Takes level names from `console` and numbers from the native hook, where 2 is a warning and 3
   * an error. A `console.error` counts as a failure of the app. Lower levels are dropped unless
   * LOG is set in the environment.
   */
  logged(level, message) {
    if (level === 'error' || level === 3) this.fail('console.error', new Error(message));
    else if (level === 'warn' || level === 2) this.warnings.push(message);
    else if (process.env.LOG) console.log('   log', message.slice(0, 300));
  }

  /**
   * Does nothing until the bundle has registered its emitter. What a listener throws is treated as
   * an exception of the app and does not reach the caller.
   */
  emit(name, ...data) {
    const emitter = this.callable.get('RCTDeviceEventEmitter')?.();
    try {
      emitter?.emit(name, ...data);
    } catch (error) {
      this.uncaught(error);
    }
  }

  /** The system tells new views of their size, and loads pictures. */
  mounted(came, left) {
    if (this.isClosed) return;
    // `tap` waits until 450 ms have passed since this moment.
    if (came.length) this.lastCame = performance.now();
    const { screen } = this;
    // First of all, because the sizes and places used below are read from the layout.
    screen.lay();
    // The field with the focus is gone. The keyboard goes down only in a later turn, and only if
    // no other field has taken the focus by then, so going from one field to a new one does not
    // make it jump.
    if (left.includes(this.focused)) {
      this.focused = undefined;
      setTimeout(() => !this.focused && this.keyboardMoves(0));
    }
    for (const family of came) {
      if (!family.isMounted) continue;
      const { name } = family;
      const { props } = family.current;
      if (name === 'RCTImageView' || /ExpoImage$/.test(name)) this.loads(family, props);
      if (name === 'RNCSafeAreaProvider')
        screen.send(family, 'topInsetsChange', { insets: this.insets, frame: { x: 0, y: 0, ...this.window } });
      if (name === 'RCTModalHostView') screen.send(family, 'topShow');
      if (
        name === 'AndroidTextInput' ||
        name === 'RCTSinglelineTextInputView' ||
        name === 'RCTMultilineTextInputView'
      ) {
        // From here on `text` holds what the field shows; `write` and `setTextAndSelection` change
        // it, `texts` reads it.
        family.text = props.text ?? '';
        if (props.autoFocus) this.focus(family);
      }
      // The hook exists only after `withPages`. Mounting does not wait for the page to load.
      if (/WebView/.test(name)) void this.opensPage?.(family, props);
      if (name === 'LottieAnimationView') screen.send(family, 'topAnimationLoaded', {});
    }
    this.turns(came, left);
    if (this.system === 'ios') this.windowsMove();
    if (this.system === 'android') this.keepFieldInSight();
    for (const family of left) if (/WebView/.test(family.name)) this.closesPage?.(family);
    for (const family of screen.families.values()) {
      const { layout, current } = family;
      if (!layout || !current.props.onLayout) continue;
      // The last layout told is kept as a string, such as `0 24 360 50`, so that `topLayout` is
      // sent only when something in it differs. Without this, every commit would tell every view
      // again.
      const told = `${layout.x} ${layout.y} ${layout.width} ${layout.height}`;
      if (family.told === told) continue;
      family.told = told;
      screen.send(family, 'topLayout', {
        layout: { x: layout.x, y: layout.y, width: layout.width, height: layout.height },
      });
    }
  }

  /** Android scrolls the field that has the focus when its list gets lower. */
  keepFieldInSight() {
    const field = this.keyboard && this.focused;
    if (!field?.layout) return;
    for (let at = field.parent; at; at = at.parent)
      if (/^RCTScrollView$/.test(at.name)) {
        // How far the field's lower end lies below the list's. A field at 500 that is 40 high, in
        // a list at 100 that is 380 high, gives 540 − 480 = 60, so the list scrolls 60 further. A
        // field higher than the list counts only with the list's height.
        const hidden =
          field.layout.pageY + Math.min(field.layout.height, at.layout.height) - (at.layout.pageY + at.layout.height);
        // Scrolls only if the list's height has changed since the last look; otherwise each commit
        // would undo what a person has scrolled. The loop ends at the innermost list.
        if (hidden > 0 && at.height !== at.layout.height) this.scrollsTo(at, 0, (at.scroll?.y ?? 0) + hidden);
        at.height = at.layout.height;
        return;
      }
  }

  /**
   * What lies over the app on an iPhone: sheets and the system's own windows, one above the other. UIKit opens none beside
   * another, and closing one with a window above it closes that one instead: see RCTModalHostViewComponentView.mm.
   */
  presented = [];
  /**
   * First closes the windows whose sheet is gone or no longer visible, then opens sheets that are
   * wanted and not there yet. A window that is still closing does not count as there, so a sheet
   * shown again at once gets a new entry and meets the old one.
   */
  windowsMove() {
    const isWanted = ({ isMounted, current }) => isMounted && current.props.visible !== false;
    for (const one of [...this.presented])
      if (one.family && !one.isLeaving && !isWanted(one.family)) this.dismisses(one);
    for (const family of this.ordered()) {
      if (
        family.name !== 'RCTModalHostView' ||
        !isWanted(family) ||
        this.presented.some((one) => one.family === family && !one.isLeaving)
      )
        continue;
      // The place of the nearest window that holds this sheet, or −1 for the page itself. The
      // place right above has to be free: a sheet inside window 0 may open as window 1, but one
      // that belongs to the page while window 0 is still open or closing is a failure.
      let below = -1;
      for (let at = family.parent; at; at = at.parent) {
        const i = this.presented.findIndex((one) => one.family === at);
        if (i >= 0) {
          below = i;
          break;
        }
      }
      const other = this.presented[below + 1];
      if (other)
        this.fail(
          'windows',
          new Error(
            `iOS does not open the sheet “${textOf(family.current).slice(0, 50)}”: ${other.name} is still ${other.isLeaving ? 'closing' : 'open'}`,
          ),
        );
      // UIKit takes the keyboard down meanwhile.
      if (this.keyboard) {
        this.keyboardMoves(0);
        // The field keeps its focus and is remembered, so that `dismisses` can bring the keyboard
        // back for it.
        this.keyboardReturns = this.focused;
      }
      this.presented.splice(below + 1, 0, {
        family,
        name: `the sheet “${textOf(family.current).slice(0, 40)}”`,
        fades: family.current.props.animationType !== 'none',
      });
    }
  }
  /**
   * The window leaves the list only after its animation, 400 ms or 1 ms without one, and until
   * then it stands in the way of others. If another lies above it, that one is marked as torn,
   * which `systemWindow` reports.
   */
  dismisses(one) {
    const above = this.presented[this.presented.indexOf(one) + 1];
    if (above) {
      this.fail(
        'windows',
        new Error(`iOS closes ${above.name} in place of ${one.name} below it, which stays and takes all touches`),
      );
      above.isTorn = true;
    }
    one.isLeaving = true;
    const end = () => {
      this.presented = this.presented.filter((other) => other !== one);
      if (one.family?.isMounted) this.screen.send(one.family, 'topDismiss');
      // The keyboard returns only once the last window has gone, and only if the same field is
      // still mounted and has the focus.
      if (!this.presented.length && this.keyboardReturns?.isMounted && this.focused === this.keyboardReturns)
        this.keyboardMoves(300);
      if (!this.presented.length) this.keyboardReturns = undefined;
    };
    setTimeout(end, one.fades ? 400 : 1);
  }
  /** The system's own window, such as a picker, over whatever is open when the main thread gets to it. */
  async systemWindow(name, ms = 500) {
    // Android has no such conflict, so the answer is true at once. On iOS the wait of 0 ms lets
    // pending work, such as a sheet that closes, go first. The result is false if a window below
    // was dismissed during `ms`, for then this one was closed in its place.
    if (this.system !== 'ios') return true;
    await sleep(0);
    const one = { name, fades: true };
    this.presented.push(one);
    this.note('window', `${name} over ${this.presented.at(-2)?.name ?? 'the page'}`);
    await sleep(ms);
    this.dismisses(one);
    return !one.isTorn;
  }

  /** Turns the wheels of an open date picker. */
  turnWheels(timestamp) {
    const family = this.ordered()
      .filter(({ name }) => /DateTimePicker/.test(name))
      .at(-1);
    if (!family) throw new Error('no wheels');
    this.screen.send(family, 'topChange', { timestamp, utcOffset: 0 });
  }

  /** A swipe from the left edge: iOS closes the page by itself, and tells the app afterwards. */
  async swipeBack() {
    this.refresh();
    // Only stacks in sight with at least two pages count, as the lowest page has nothing to go
    // back to. The last in tree order, the innermost where stacks are nested, takes the swipe.
    const stacks = this.ordered().filter(
      (family) => family.name === 'RNSScreenStack' && family.current.children.length > 1 && this.isShownStack(family),
    );
    const stack = stacks.at(-1);
    if (!stack) return 'nothing to swipe';
    const top = stack.current.children.at(-1).family;
    const { gestureEnabled, preventNativeDismiss } = top.current.props;
    if (gestureEnabled === false) return 'the page stays: no swipe';
    // The page stays, and the app is only told that someone tried, so that it can ask first, for
    // example about unsaved work.
    if (preventNativeDismiss) {
      this.screen.send(top, 'topNativeDismissCancelled', { dismissCount: 1 });
      await sleep(100);
      return 'prevented';
    }
    this.screen.send(top, 'topWillDisappear');
    this.screen.send(top, 'topDisappear');
    this.screen.send(top, 'topDismissed', { dismissCount: 1 }, true);
    // The page is already gone for iOS, and the app has 300 ms to unmount it. If it is still
    // mounted then, the two disagree, which is recorded as a failure, though the answer is still
    // `swiped`.
    await sleep(300);
    if (top.isMounted) this.fail('swipe', new Error('the page was closed by iOS, but the app still has it open'));
    return 'swiped';
  }
  /**
   * Climbs to the root and says no as soon as some page on the way is not the topmost of its
   * stack. A stack inside a covered page is thus out, even if it has pages of its own.
   */
  isShownStack(family) {
    for (let at = family; at; at = at.parent)
      if (
        at.name === 'RNSScreen' &&
        /Stack$/.test(at.parent?.name ?? '') &&
        at.parent.current.children.at(-1)?.family !== at
      )
        return false;
    return true;
  }

  /** Pages of a stack come and go. */
  turns(came, left) {
    const { screen } = this;
    for (const family of came) {
      if (family.name !== 'RNSScreen' || !family.isMounted) continue;
      screen.send(family, 'topWillAppear');
      screen.send(family, 'topTransitionProgress', { progress: 1, closing: 0, goingForward: 1 });
      screen.send(family, 'topAppear');
    }
    // It is not worked out which stack lost its page: the topmost page of each stack is told that
    // it appears, and each stack that its transition has ended.
    if (left.some(({ name }) => name === 'RNSScreen')) {
      for (const family of screen.families.values())
        if (family.name === 'RNSScreenStack') {
          const top = family.current.children.at(-1)?.family;
          if (top) {
            screen.send(top, 'topWillAppear');
            screen.send(top, 'topAppear');
          }
          screen.send(family, 'topFinishTransitioning');
        }
    }
  }

  /**
   * Takes one source, a list or none, and plays the loading of the first one after 5 ms without
   * reading any file. A view without a source gets no events. The size is the source's own, or 100
   * by 100.
   */
  loads(family, props) {
    const { screen } = this;
    const sources = [props.source ?? props.src ?? []].flat();
    setTimeout(() => {
      const [source] = sources;
      if (!source || this.isClosed) return;
      const of = {
        url: source.uri,
        uri: source.uri,
        width: source.width ?? 100,
        height: source.height ?? 100,
        mediaType: null,
        isAnimated: false,
      };
      screen.send(family, 'topLoadStart');
      screen.send(family, 'topLoad', { source: of, cacheType: 'none' });
      screen.send(family, family.name === 'RCTImageView' ? 'topLoadEnd' : 'topDisplay');
    }, 5);
  }
  /** A file that is built into the app, by its name there. */
  resourceFile(name) {
    // Lists the built-in files once for each folder, by name without ending. An icon that is in
    // both `drawable-mdpi` and `drawable-xhdpi` is thus found in the latter, which is read later
    // and replaces the first entry.
    const res = path.join(path.dirname(this.bundle), 'res');
    if (!resources.has(res)) {
      const all = new Map();
      // The densest pictures come last.
      for (const folder of ['raw', 'drawable-mdpi', 'drawable-hdpi', 'drawable-xhdpi']) {
        const place = path.join(res, folder);
        for (const file of fs.existsSync(place) ? fs.readdirSync(place) : [])
          all.set(file.replace(/\.\w+$/, ''), path.join(place, file));
      }
      resources.set(res, all);
    }
    if (/^file:/.test(name)) return decodeURIComponent(name.slice(7));
    return resources.get(res).get(name);
  }
  /**
   * A missing file is recorded, and one empty byte comes back in its place, so that the app runs
   * on and the check can report it at the end.
   */
  resource(name) {
    const file = this.resourceFile(name);
    if (file) return fs.readFileSync(file);
    this.fail('resource', new Error(`The app has no ${name}`));
    return Buffer.alloc(1);
  }
  /** What people choose from their phone: copies of these files. */
  /** @type {{ picture?: string, file?: string, date?: number }} */
  picks = {};
  /**
   * The name is encoded in the address and plain on the disk: `a b.jpg` becomes `a%20b.jpg` in
   * what the app gets. A second file of the same name replaces the first.
   */
  copyOf(file) {
    const uri = `file://${this.disk}/cache/${encodeURIComponent(path.basename(file))}`;
    fs.copyFileSync(file, decodeURIComponent(uri.slice(7)));
    return uri;
  }
  /**
   * Without a picked file or without permission it answers as if the person had cancelled. The
   * size in pixels and the length of a film are fixed values and are not read from the file; only
   * the number of bytes is real.
   */
  choosesPicture() {
    const file = this.picks.picture;
    if (!file || !this.allows) return { canceled: true, assets: null };
    const isFilm = /\.mp4$/.test(file);
    return {
      canceled: false,
      assets: [
        {
          uri: this.copyOf(file),
          width: 1600,
          height: 1200,
          fileName: path.basename(file),
          fileSize: fs.statSync(file).size,
          type: isFilm ? 'video' : 'image',
          mimeType: isFilm ? 'video/mp4' : 'image/jpeg',
          assetId: '1',
          duration: isFilm ? 4000 : null,
        },
      ],
    };
  }
  /**
   * Unlike `choosesPicture`, this does not look at `allows`.
   */
  choosesFile() {
    const file = this.picks.file;
    if (!file) return { canceled: true, assets: null };
    return {
      canceled: false,
      assets: [
        {
          uri: this.copyOf(file),
          name: path.basename(file),
          size: fs.statSync(file).size,
          mimeType:
            { '.pdf': 'application/pdf', '.jpg': 'image/jpeg' }[path.extname(file)] ?? 'application/octet-stream',
          lastModified: 1,
        },
      ],
    };
  }
  /** The date that people pick next in Android's own window, or nothing. */
  async picksDate(options) {
    this.note('date window', JSON.stringify(options));
    return this.picks.date
      ? { action: 'dateSetAction', timestamp: this.picks.date, utcOffset: 420 }
      : { action: 'dismissedAction' };
  }
  asksView(view, name, args) {
    this.note('view', `${name} ${JSON.stringify(args)}`);
  }
  pictureSize() {
    return [400, 300];
  }

  /**
   * Carries out what the app asks of a native view. Commands it does not know are noted, not
   * failed. `withPages` puts its own version in front of this one for web views.
   */
  commanded(family, command, args) {
    if (!family) return;
    if (command === 'focus') this.focus(family);
    else if (command === 'blur') this.blur(family);
    else if (command === 'setTextAndSelection') {
      // Anything but a string, such as null, leaves the typed text alone.
      if (typeof args[1] === 'string') family.text = args[1];
    } else if (/^scrollTo$/.test(command)) this.scrollsTo(family, args[0], args[1]);
    else if (command === 'scrollToEnd') {
      const at = this.room(family);
      this.scrollsTo(family, 0, at.most);
    } else this.note('command', `${family.name} ${command} ${JSON.stringify(args)}`);
  }

  /**
   * The layout is renewed first, so the answer fits the present content. `most` is the furthest
   * scroll: 1000 of content in a list of 600 gives 400, and content that fits gives 0.
   */
  room(family) {
    this.screen.lay();
    const inner = family.current.children[0]?.family.layout;
    return { inner, most: Math.max(0, (inner?.height ?? 0) - family.layout.height) };
  }
  /**
   * Keeps the target within the content: with `most` at 400, a wish for 700 ends at 400 and one
   * for −50 at 0. A list without content is left alone.
   */
  scrollsTo(family, x, y) {
    const { inner, most } = this.room(family);
    if (!inner) return;
    family.scroll = {
      x: Math.max(0, Math.min(x, inner.width - family.layout.width)),
      y: Math.max(0, Math.min(y, most)),
    };
    this.screen.touch();
    const payload = {
      contentOffset: { ...family.scroll },
      contentInset: { top: 0, left: 0, right: 0, bottom: 0 },
      contentSize: { width: inner.width, height: inner.height },
      layoutMeasurement: { width: family.layout.width, height: family.layout.height },
      zoomScale: 1,
      responderIgnoreScroll: true,
      velocity: { x: 0, y: 0 },
    };
    // The events come in a later turn, but with the payload made now, so each of two quick scrolls
    // tells its own position.
    setTimeout(() => {
      if (this.isClosed) return;
      this.modules.moveBy(family, 'topScroll', payload);
      this.screen.send(family, 'topScroll', payload);
      this.screen.send(family, 'topMomentumScrollEnd', payload);
    });
  }

  /** Tells of the keyboard as `ReactRootView.checkForKeyboardEvents` does, in a window that reaches under the bars. */
  keyboardMoves(height) {
    // Only up or down counts: a call with another height while the keyboard is up changes nothing.
    if (!!this.keyboard === !!height) return;
    this.keyboard = height;
    const { width, height: ground } = this.window,
      { top, bottom } = this.insets;
    // `isAndroid` is declared below this function but before its first call.
    const tell = (event, screenY, covered) =>
      this.emit(event, {
        duration: isAndroid ? 0 : 250,
        easing: 'keyboard',
        endCoordinates: { width, height: covered, screenX: 0, screenY },
        startCoordinates: { width, height: covered, screenX: 0, screenY: ground },
      });
    const isAndroid = this.system === 'android';
    // With a window of 780, bars of 24 and a keyboard of 300, the keyboard's upper edge is told as
    // 480 and its height as 276, without the lower bar. When it hides, 732 is told.
    if (isAndroid && height) tell('keyboardDidShow', ground - height, height - bottom);
    // The height of what is visible, not its lower end: so it was until React Native 0.86.
    else if (isAndroid) tell('keyboardDidHide', ground - bottom - top, 0);
    else if (height) {
      for (const event of ['keyboardWillChangeFrame', 'keyboardWillShow']) tell(event, ground - height, height);
      // By then the keyboard may have gone down again, hence the second look.
      setTimeout(() => !this.isClosed && this.keyboard && tell('keyboardDidShow', ground - height, height), 250);
    } else
      for (const event of ['keyboardWillChangeFrame', 'keyboardWillHide', 'keyboardDidHide'])
        tell(event, ground, height);
  }
  /**
   * The old field is blurred first. The events follow in a later turn and are left out if the
   * focus has moved on by then, so of several calls in a row only the last field hears of it.
   */
  focus(family) {
    if (this.focused === family) return;
    if (this.focused) this.blur(this.focused);
    this.focused = family;
    setTimeout(() => {
      if (this.focused !== family || this.isClosed) return;
      this.screen.send(family, 'topFocus', {}, true);
      this.keyboardMoves(this.window.height < 440 ? 209 : 300);
    });
  }
  blur(family) {
    if (!family) return;
    if (this.focused !== family) return;
    this.focused = undefined;
    setTimeout(() => {
      if (this.isClosed) return;
      this.screen.send(family, 'topBlur', {}, true);
      this.screen.send(family, 'topEndEditing', { text: family.text }, true);
      // When `focus` moves to another field, that one is already set by now, and the keyboard
      // stays up.
      if (!this.focused) this.keyboardMoves(0);
    });
  }
  /** Back closes the keyboard first. The field keeps its focus. */
  async hideKeyboard() {
    this.keyboardMoves(0);
    await sleep(60);
  }

  // What a person sees and does.

  /** The middle of what can be seen of it, in the window and above the keyboard. False if it is hidden or faded out. */
  isSeen(family) {
    // Needs a fresh `refresh`, as it reads the layout and the cached looks. Callers use the result
    // both as a yes and as the point to touch.
    const { layout } = family;
    if (!layout || layout.hidden || layout.width <= 0 || layout.height <= 0) return false;
    let { pageX: left, pageY: top } = layout,
      right = left + layout.width,
      bottom = top + layout.height;
    // Cuts the visible box down by each ancestor that clips, and gives up if one is nearly
    // transparent or a page that is covered or inactive. The opacity that an animation has set
    // goes before the one in the props.
    for (let at = family; at; at = at.parent) {
      // What lies below a window of its own does not cut it.
      if (/ModalHostView$/.test(at.name)) break;
      const own = at.current.props;
      const looks = this.looks(at);
      if ((looks.opacity ?? own.opacity ?? 1) < 0.05) return false;
      if (
        at !== family &&
        (own.overflow === 'hidden' || own.overflow === 'scroll' || /ScrollView$/.test(at.name)) &&
        at.layout
      ) {
        left = Math.max(left, at.layout.pageX);
        right = Math.min(right, at.layout.pageX + at.layout.width);
        top = Math.max(top, at.layout.pageY);
        bottom = Math.min(bottom, at.layout.pageY + at.layout.height);
      }
      if (at.name === 'RNSScreen') {
        const stack = at.parent?.current;
        if (/Stack$/.test(stack?.name) && stack.children.at(-1)?.family !== at) return false;
        if (own.activityState === 0) return false;
      }
    }
    left = Math.max(left, 0);
    top = Math.max(top, 0);
    right = Math.min(right, this.window.width);
    // The keyboard cuts from below: in a window of 780 with a keyboard of 300, a button from 460
    // to 500 is seen down to 480, and its middle is at 470. More than one point must be left in
    // both directions.
    bottom = Math.min(bottom, this.window.height - (this.keyboard ?? 0));
    return right - left > 1 && bottom - top > 1 && { x: (left + right) / 2, y: (top + bottom) / 2 };
  }
  looks(family) {
    return this.lookCache?.get(family.tag) ?? {};
  }
  /**
   * Renews the layout and then the looks that running animations give to views. `isSeen` and `at`
   * rely on both, so the methods that search the page call this first.
   */
  refresh() {
    this.screen.lay();
    this.lookCache = new Map();
    for (const family of this.screen.families.values()) {
      const looks = this.modules.moved(family);
      if (Object.keys(looks).length) this.lookCache.set(family.tag, looks);
    }
  }

  /** All texts in sight, from top to bottom. */
  texts() {
    if (!this.screen) return [];
    this.refresh();
    const all = [];
    const walk = (node) => {
      const { family, name, props } = node;
      if (/^(RCTText|RCTSelectableText)$/.test(name)) {
        // Nested texts are already part of `textOf`, so walking on would list them twice.
        if (this.isSeen(family)) all.push({ text: textOf(node), family });
        return;
      }
      if (/TextInput/.test(name) && this.isSeen(family))
        all.push({ text: family.text || props.placeholder || '', family, isField: true });
      node.children.forEach(walk);
    };
    for (const children of this.screen.roots.values()) children.forEach(walk);
    return all;
  }
  reads() {
    return this.texts()
      .map(({ text }) => text.trim())
      .filter(Boolean)
      .join(' | ');
  }

  /**
   * Looks at least once, even with `ms` at 0, then every 40 ms. A string may be any part of a
   * text, unlike in `find`, and open alerts count too. It stops early if the app has ended.
   */
  async sees(text, ms = 8000) {
    const isRight = (shown) => (text instanceof RegExp ? text.test(shown) : shown.includes(text));
    for (const end = Date.now() + ms; ; await sleep(40)) {
      if (
        this.texts().some((one) => isRight(one.text)) ||
        this.alerts.some(({ title, message }) => isRight(`${title} ${message}`))
      )
        return this;
      if (this.ended()) throw new Error(`the app has ended: ${this.ended()}`);
      if (Date.now() > end)
        throw new Error(
          `“${text}” does not come. The page reads: ${this.reads().slice(0, 300)}${this.alerts.length ? ` | ALERT ${this.alerts.at(-1).title}` : ''}`,
        );
    }
  }
  /**
   * Gives the message of the first failure that the app does not survive, or undefined while it
   * runs on. The loops in `sees` and `tap` use it so as not to wait out their time.
   */
  ended() {
    return this.failures.find(({ kind }) => /fatal|the bundle ends|outside of a Text/.test(kind))?.message;
  }

  /** The views that a name belongs to: a label, a text, or a placeholder. */
  find(name, { last = true } = {}) {
    // A string has to match the whole text, apart from spaces around it: `All` does not find `All
    // classes`. A regular expression may match a part.
    const isRight = (shown) =>
      shown !== undefined && (name instanceof RegExp ? name.test(shown) : `${shown}`.trim() === name);
    this.refresh();
    const found = [];
    for (const family of this.ordered()) {
      const { props } = family.current;
      if (!this.isSeen(family)) continue;
      if (
        isRight(props.accessibilityLabel) ||
        isRight(props.placeholder) ||
        (/^(RCTText|RCTSelectableText)$/.test(family.name) && isRight(textOf(family.current)))
      )
        found.push(family);
    }
    return last ? found.at(-1) : found[0];
  }
  /**
   * Parents come before their children and earlier siblings before later ones. Many callers take
   * the last match as the foremost, so this order has to stay.
   */
  ordered() {
    const all = [];
    const walk = (node) => {
      all.push(node.family);
      node.children.forEach(walk);
    };
    for (const children of this.screen.roots.values()) children.forEach(walk);
    return all;
  }

  /** The foremost view at a place that takes touches. */
  at(x, y) {
    this.refresh();
    const search = (node, clip) => {
      const { family, props, name } = node;
      const { layout } = family;
      if (!layout || layout.hidden || props.pointerEvents === 'none') return undefined;
      if (
        name === 'RNSScreen' &&
        /Stack$/.test(family.parent?.name) &&
        family.parent.current.children.at(-1)?.family !== family
      )
        return undefined;
      // The shift is taken from the point rather than added to the box: with a `translateX` of
      // 100, a touch at 150 is compared as 50. An animated transform goes before that of the
      // props, and only translations count.
      const move = this.looks(family).transform ?? props.transform ?? [];
      const shift = Array.isArray(move)
        ? move.reduce(([dx, dy], one) => [dx + (one.translateX ?? 0), dy + (one.translateY ?? 0)], [0, 0])
        : [0, 0];
      const px = x - (Number(shift[0]) || 0),
        py = y - (Number(shift[1]) || 0);
      const isIn =
        px >= layout.pageX &&
        px <= layout.pageX + layout.width &&
        py >= layout.pageY &&
        py <= layout.pageY + layout.height;
      const clips = props.overflow === 'hidden' || /ScrollView$/.test(name);
      // A view that clips also hides the parts of its children that stick out, so they cannot be
      // touched there.
      if (clips && !isIn) return undefined;
      if (props.pointerEvents !== 'box-only') {
        // Front to back: the higher `zIndex` first, and among equals the later sibling, which is
        // drawn on top. Sorts a copy, as the order of the children themselves must not change.
        const ordered = [...node.children].sort(
          (a, b) =>
            (b.props.zIndex ?? 0) - (a.props.zIndex ?? 0) || node.children.indexOf(b) - node.children.indexOf(a),
        );
        for (const child of ordered) {
          // Pieces of a text have no touch of their own; the text around them takes it.
          if (child.name === 'RCTRawText' || child.name === 'RCTVirtualText') continue;
          const found = search(child);
          if (found) return found;
        }
      }
      // `hitSlop` widens the box, by one number for all sides or by one for each: with 10, a
      // button that starts at 100 takes touches from 90.
      const slop = props.hitSlop ?? {};
      const near = typeof slop === 'number' ? { top: slop, left: slop, right: slop, bottom: slop } : slop;
      const isNear =
        px >= layout.pageX - (near.left ?? 0) &&
        px <= layout.pageX + layout.width + (near.right ?? 0) &&
        py >= layout.pageY - (near.top ?? 0) &&
        py <= layout.pageY + layout.height + (near.bottom ?? 0);
      // Reached only when no child took the touch. A `box-none` view lets its children be touched
      // but never itself.
      return isNear && props.pointerEvents !== 'box-none' && !/^RNSScreenStack$/.test(name) ? family : undefined;
    };
    // Open sheets lie over the page, so they are searched first, the latest before the earlier
    // ones.
    const modals = this.ordered().filter(
      ({ name, current }) => name === 'RCTModalHostView' && current.props.visible !== false,
    );
    for (const modal of modals.reverse())
      for (const child of [...modal.current.children].reverse()) {
        const found = search(child);
        if (found) return found;
      }
    for (const children of this.screen.roots.values())
      for (const child of [...children].reverse()) {
        const found = search(child);
        if (found) return found;
      }
    return undefined;
  }

  /** Keeps a finger on something while `act` runs. */
  async hold(name, act) {
    // `act` is handed to `touch` in place of a time, and the finger goes up when its promise
    // settles successfully.
    const family = this.find(name);
    if (!family) throw new Error(`there is no “${name}” to hold: ${this.reads().slice(0, 200)}`);
    const { pageX, pageY, width, height } = family.layout;
    await this.touch(pageX + width / 2, pageY + height / 2, act);
  }

  /**
   * Sends the whole touch to the view found at the start, even if the page changes while the
   * finger is down, as the system does. `ms` is a time or a function to wait for.
   */
  async touch(x, y, ms = 60) {
    const family = this.at(x, y);
    if (!family) throw new Error(`nothing is at ${x}, ${y}`);
    const { layout } = family;
    const touch = () => ({
      identifier: 0,
      pageX: x,
      pageY: y,
      locationX: x - layout.pageX,
      locationY: y - layout.pageY,
      target: family.tag,
      targetSurface: 1,
      timestamp: performance.now(),
      force: 1,
    });
    const down = touch();
    this.screen.send(
      family,
      'topTouchStart',
      { ...down, touches: [down], changedTouches: [down], targetTouches: [down] },
      true,
    );
    await (typeof ms === 'number' ? sleep(ms) : ms());
    const up = touch();
    this.screen.send(family, 'topTouchEnd', { ...up, touches: [], changedTouches: [up], targetTouches: [] }, true);
    // A native field takes the focus by itself when touched, so the nearest one around the view
    // gets it here.
    for (let at = family; at; at = at.parent)
      if (/TextInput/.test(at.name)) {
        this.focus(at);
        break;
      }
    await sleep(30);
    return family;
  }

  async tap(name, { ms = 8000, last = true } = {}) {
    for (const end = Date.now() + ms; ; await sleep(40)) {
      // While an alert is open, only its buttons can be tapped; the page behind it is not
      // searched.
      const alert = this.alerts.at(-1);
      if (alert) {
        // Brings both systems to one form, from key to text. Android has three fixed places with
        // the keys −1, −2 and −3, iOS a list of small objects that are merged.
        const buttons =
          this.system === 'android'
            ? { '-1': alert.buttonPositive, '-2': alert.buttonNegative, '-3': alert.buttonNeutral }
            : Object.assign({}, ...(alert.buttons ?? []));
        const [key] =
          Object.entries(buttons).find(
            ([, text]) => text === name || (name instanceof RegExp && name.test(text ?? '')),
          ) ?? [];
        if (key !== undefined) {
          // Taken away before it is answered, because the answer may open the next alert, which
          // would otherwise be the one removed.
          this.alerts.pop();
          if (this.system === 'android') alert.answer(+key);
          else alert.act(+key, '');
          await sleep(30);
          return this;
        }
      }
      let family = !alert && this.find(name, { last });
      if (family) {
        // The app ignores taps in the place of the last one while something new has just come there.
        for (let i = 0; i < 60 && performance.now() - this.lastCame < 450; i++) await sleep(40);
        // Searched again, since the view may have moved or gone during the wait. The touch then
        // goes to the middle of the part in sight, so a half-covered button still works.
        family = this.find(name, { last });
        if (!family) continue;
        const { x, y } = this.isSeen(family);
        const touched = this.at(x, y);
        // For a moment after something has shifted, only the list itself takes the touch.
        if (/ScrollView/.test(touched.name)) continue;
        await this.touch(x, y);
        return this;
      }
      if (this.ended()) throw new Error(`the app has ended: ${this.ended()}`);
      if (Date.now() > end)
        throw new Error(
          `there is no “${name}” to tap. The page reads: ${this.reads().slice(0, 300)}${alert ? ` | ALERT ${alert.title} ${alert.message}` : ''}`,
        );
    }
  }

  fields() {
    this.refresh();
    return this.ordered().filter((family) => /TextInput/.test(family.name) && this.isSeen(family));
  }

  /** Types into a field, by its placeholder, its name or its place. */
  async write(field, text) {
    // A number is a place among the fields in sight, and −1 is the last one.
    const family = typeof field === 'number' ? this.fields().at(field) : this.find(field);
    if (!family) throw new Error(`there is no field “${field}”: ${this.reads().slice(0, 300)}`);
    const { pageX, pageY, width, height } = family.layout;
    await this.touch(pageX + width / 2, pageY + height / 2);
    this.focus(family);
    await sleep(10);
    family.text = '';
    // Letter by letter, each with its own events and a rising `eventCount`, so that the app can
    // answer between them as with a real keyboard. The loop goes by whole characters, so an emoji
    // made of two code units is not cut in half.
    for (const letter of text) {
      family.text += letter;
      family.count = (family.count ?? 0) + 1;
      this.screen.send(family, 'topKeyPress', { key: letter }, true);
      this.screen.send(family, 'topChange', { text: family.text, eventCount: family.count }, true);
      this.screen.send(family, 'topSelectionChange', {
        selection: { start: family.text.length, end: family.text.length },
      });
    }
    await sleep(30);
    return this;
  }
  async submit() {
    if (this.focused) this.screen.send(this.focused, 'topSubmitEditing', { text: this.focused.text }, true);
    await sleep(30);
  }

  /** Android's Back. */
  async back() {
    const modal = this.ordered()
      .filter(({ name, current }) => name === 'RCTModalHostView' && current.props.visible !== false)
      .at(-1);
    // Each call does one thing only: it closes the keyboard, or else asks the last open sheet to
    // close, or else goes to the app. A form in a sheet with the keyboard up thus needs two.
    if (this.keyboard) this.keyboardMoves(0);
    else if (modal) this.screen.send(modal, 'topRequestClose', {}, true);
    else this.emit('hardwareBackPress');
    await sleep(60);
  }

  async scroll(by = 600) {
    this.refresh();
    // Takes the last list in sight that has room to scroll. A negative `by` goes up, and
    // `scrollsTo` stops at the ends.
    const lists = this.ordered().filter(
      (family) => /^RCTScrollView$/.test(family.name) && this.isSeen(family) && this.room(family).most > 0,
    );
    const list = lists.at(-1);
    if (list) this.scrollsTo(list, 0, (list.scroll?.y ?? 0) + by);
    await sleep(60);
  }

  /** Texts, fields and buttons that the bars of the phone cover, other than those that can be scrolled out. */
  underBars() {
    this.refresh();
    const found = [];
    for (const family of this.ordered()) {
      const {
        name,
        current: { props },
        layout,
      } = family;
      if (!/^(RCTText|RCTSelectableText)$|TextInput/.test(name) && !/^(button|link|tab)$/.test(props.role ?? ''))
        continue;
      // Views over 300 high are passed over.
      if (!this.isSeen(family) || layout.height > 300) continue;
      let moved = 0,
        scrolls = false;
      for (let at = family; at; at = at.parent) {
        for (const one of [this.looks(at).transform ?? at.current.props.transform ?? []].flat())
          moved += Number(one?.translateY) || 0;
        // A list around the view that can scroll is enough to excuse it, as a person can bring the
        // view out.
        if (at !== family && /ScrollView$/.test(at.name) && this.room(at).most > 0) scrolls = true;
      }
      // The middle decides, with the vertical shifts of the view and all its ancestors added. In a
      // window of 780 with a lower bar of 24, a middle at 760 is reported, as it lies past 756,
      // and one at 750 is not.
      const middle = layout.pageY + moved + layout.height / 2;
      if (!scrolls && (middle < this.insets.top || middle > this.window.height - this.insets.bottom))
        found.push(
          `“${props.accessibilityLabel ?? textOf(family.current).slice(0, 40)}” lies under the bar at the ${middle < this.insets.top ? 'top' : 'bottom'}`,
        );
    }
    return found;
  }

  /** Holds a code in front of the camera. */
  async scans(data) {
    const camera = this.ordered().find((family) => /ExpoCamera/.test(family.name) && this.isSeen(family));
    if (!camera) throw new Error(`no camera is open: ${this.reads().slice(0, 200)}`);
    this.screen.send(camera, 'topCameraReady');
    this.screen.send(camera, 'topBarcodeScanned', {
      type: 'qr',
      data,
      raw: data,
      cornerPoints: [],
      bounds: { origin: { x: 0, y: 0 }, size: { width: 1, height: 1 } },
    });
    await sleep(200);
  }

  open(route, params) {
    // Works only after the bundle has put `app` on its global object.
    this.window_.app.open(route, params);
  }

  /** The app is put away, and comes back. */
  async putAway() {
    this.isAway = true;
    this.emit('appStateDidChange', { app_state: 'background' });
    await sleep(50);
  }
  async takeUp() {
    this.isAway = false;
    this.emit('appStateDidChange', { app_state: 'active' });
    await sleep(50);
  }

  cutLine() {
    // Set before the sockets end, so that whatever the app does about a closed socket already
    // finds the phone offline.
    this.isOffline = true;
    for (const socket of this.sockets) socket.terminate();
  }
  /**
   * Opens no socket again; connecting anew is left to the app.
   */
  mendLine() {
    this.isOffline = false;
  }

  async close() {
    // Comes first, because timers, keyboard events and `mounted` check it and then do nothing
    // more. The folder in `disk` stays, so another phone can be started on it.
    this.isClosed = true;
    for (const id of this.timers ?? []) {
      clearTimeout(id);
      clearInterval(id);
    }
    for (const socket of this.sockets) socket.terminate();
    rejections.delete(this.window_?.Promise.prototype);
  }
}

/**
 * Leads from the `Promise.prototype` of a context to the phone that runs in it.
 */
const rejections = new Map();
// One listener serves all phones of the process. A promise's prototype shows which context made
// it; those of Node itself match no phone and are only printed. As there is a listener, Node does
// not end the process for such a failure.
process.on('unhandledRejection', (reason, promise) => {
  const phone = rejections.get(Object.getPrototypeOf(promise));
  if (phone) phone.untold(reason);
  else console.error('UNHANDLED in the check itself', reason);
});
