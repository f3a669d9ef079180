import { mkdirSync, mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import vm from 'node:vm';
import type { Browser } from '@playwright/test';
import { Animations } from './animations';
import { arrive, obey } from './arrivals';
import { type Acts, Engine, type Untyped } from './engine';
import { expoGlobal } from './expo/global';
import { Keyboard } from './keyboard';
import { prepareLayout, type Surface } from './layout';
import { reactNativeModules } from './reactNative';
import { Screen } from './screen';
import { WebPages } from './webPages';
import { Windows } from './windows';

export interface Alert {
  readonly title: string;
  readonly message?: string;
  readonly buttons: readonly { readonly text: string; readonly press: () => void }[];
}

export interface Settings extends Partial<Surface> {
  readonly system?: 'android' | 'ios';
  /** Native modules beyond those of React Native and Expo, by their names. */
  readonly modules?: (device: Device) => Record<string, Acts>;
}

const scripts = new Map<string, vm.Script>();

/** The system of a phone, as the app meets it. It runs the script and the files that the real app consists of. */
export class Device implements Surface {
  readonly system: 'android' | 'ios' = 'android';
  readonly window = { width: 360, height: 780 };
  readonly insets = { top: 24, right: 0, bottom: 48, left: 0 };
  readonly fontScale = 1;
  readonly modules: Settings['modules'];

  /** What the app keeps on the phone. It outlives the end of the app. */
  readonly disk = mkdtempSync(join(tmpdir(), 'phone-'));
  readonly storage = new Map<string, string>();

  /** What people choose in the system's own windows: the paths of files, and a time. */
  choices: { picture?: string; file?: string; date?: number } = {};
  /** Whether people let the app use the camera and the like. */
  allows = true;
  position = { latitude: 11.55, longitude: 104.92 };

  /** What broke the app, or would do so on a real phone. */
  readonly failures: string[] = [];
  /** What the app had the phone do beyond the screen, such as 'plays file:…'. */
  readonly done: string[] = [];
  alerts: readonly Alert[] = [];
  /** What the system shows of the school's messages: the last one. */
  notification?: { readonly identifier: string; readonly content: { readonly title: string } };
  /** The data of files that the app holds in memory, by their ids. */
  readonly blobs = new Map<string, Buffer>();
  /** Tells the app what is said, while it listens. */
  hear?: (text: string) => void;
  /** The colour of the time and the battery: 'light-content' is white. */
  statusBar = '';
  /** Whether the person uses another app. */
  isAway = false;
  /** When something last came onto the screen. */
  changed = 0;

  engine!: Engine;
  screen!: Screen;
  animations!: Animations;
  keyboard!: Keyboard;
  windows!: Windows;
  pages!: WebPages;
  private callable = new Map<string, () => Untyped>();

  constructor(
    /** The folder that the app was built into. */
    readonly app: string,
    /** The address of the school. */
    readonly school: string,
    readonly browser: Browser,
    settings: Settings = {},
  ) {
    Object.assign(this, settings);
    for (const folder of ['files', 'cache']) mkdirSync(join(this.disk, folder));
  }

  /** Starts the app, for the first time or again. */
  async start() {
    await prepareLayout();
    const engine = (this.engine = new Engine((error) => this.fail(error)));
    this.alerts = [];
    this.keyboard = new Keyboard(this);
    this.windows = new Windows(this);
    this.animations = new Animations(engine, (name, data) => this.emit(name, data));
    this.pages = new WebPages(this);
    this.screen = new Screen(engine, this, {
      onChange: (came, left) => arrive(this, came, left),
      onCommand: (view, name, args) => obey(this, view, name, args),
    });
    const modules = { ...reactNativeModules(this), ...this.modules?.(this) };
    const made = new Map(Object.entries(modules).map(([name, acts]) => [name, engine.asModule(acts)]));
    const moduleOf = (name: string) => made.get(name) ?? null;
    Object.assign(engine.globals, {
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, make: () => Untyped) => this.callable.set(name, make),
      __turboModuleProxy: moduleOf,
      nativeModuleProxy: new Proxy({}, { get: (_, name: string) => moduleOf(name) }),
      nativeFabricUIManager: this.screen.renderer,
      console: Object.fromEntries(Object.keys(console).map((name) => [name, () => {}])),
      expo: expoGlobal(this),
    });
    engine.load(scriptOf(this.app, this.school));
    this.call('AppRegistry', 'runApplication', 'main', { rootTag: 1, initialProps: {}, fabric: true });
    return this;
  }

  /** What the system answers when the app asks for a permission. */
  permission = () => ({ granted: this.allows, status: this.allows ? 'granted' : 'denied', canAskAgain: true });

  fail(error: unknown) {
    const lines = String(Object(error).stack ?? error).split('\n');
    this.failures.push(lines.slice(0, 12).join('\n'));
  }

  /** The path for a new file that the system makes for the app. */
  newFile = (name: string) => join(this.disk, 'cache', `${Math.round(performance.now() * 1000)}-${name}`);

  /** Shows a question of the system's own, above everything else. */
  alert(alert: Alert) {
    this.alerts = [...this.alerts, alert];
  }

  /** Calls what the app's script has registered for the phone. */
  call(name: string, method: string, ...data: readonly unknown[]) {
    const module = this.callable.get(name);
    this.engine.run(() => module?.()[method](...data));
  }

  /** Tells the app of something that has happened to the phone. */
  emit(event: string, ...data: readonly unknown[]) {
    this.call('RCTDeviceEventEmitter', 'emit', event, ...data);
  }

  /** Ends the app, as the system does when it needs the memory. */
  async end() {
    this.engine.close();
    await this.pages.close();
  }
}

/** The app's script, which asks a school at this address. */
function scriptOf(app: string, school: string) {
  const filename = join(app, 'index.bundle');
  const text = () => readFileSync(filename, 'utf8').replaceAll('http://school.test', school);
  const script = scripts.get(filename) ?? new vm.Script(text(), { filename });
  scripts.set(filename, script);
  return script;
}
