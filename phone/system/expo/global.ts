import type { Device } from '../Device';
import type { Acts, Untyped } from '../engine';
import { EventEmitter } from './events';
import { fetchModule } from './fetch';
import { fileModules } from './files';
import { pickerModules } from './pickers';
import { smallModules } from './small';
import { soundModules } from './sounds';
import { expoFunctions } from './sources';

const known = { android: expoFunctions('android'), ios: expoFunctions('ios') };

/** The properties and events of Expo's native views that the app uses. Those of other views do no harm. */
const PROPERTIES = [
  'source',
  'newSource',
  'contentFit',
  'colors',
  'injectedJavaScriptObject',
  'webviewDebuggingEnabled',
];
const EVENTS = ['onLoad', 'onDisplay', 'onError', 'onMessage', 'onCameraReady', 'onBarcodeScanned'];

/** What Expo's native half puts into the app's script. */
export function expoGlobal(device: Device) {
  const { engine } = device;
  const played: Record<string, Acts> = {
    ...fileModules(device),
    ...pickerModules(device),
    ...soundModules(device),
    ...smallModules(device),
    ExpoFetchModule: fetchModule(device),
  };

  /** A module with all functions that it has on this system. Those that are not played do nothing. */
  function make(name: string) {
    const module: Untyped = new EventEmitter();
    const acts = played[name] ?? {};
    const functions = known[device.system].get(name) ?? [];
    // Besides functions, a module has classes and fixed values.
    for (const [key, act] of Object.entries(acts)) module[key] = /^[A-Z]/.test(key) ? engine.asClass(act) : act;
    for (const [key, { isAsync, parameters }] of functions) {
      module[key] = (...args: unknown[]) =>
        engine.call(() => {
          check(`${name}.${key}`, args, parameters);
          const result = acts[key]?.apply(module, args);
          return isAsync ? Promise.resolve(result) : result;
        });
    }
    module.__expo_module_name__ = name;
    module.ViewPrototypes = { [name]: viewFunctions };
    return module;
  }

  /** Android and iOS refuse a call with too many values, or with nothing where they need something. */
  function check(name: string, args: readonly unknown[], parameters?: readonly string[]) {
    const isWrong = parameters?.some((parameter, i) => !parameter.endsWith('?') && (args[i] ?? null) === null);
    if (!isWrong && args.length <= (parameters?.length ?? Infinity)) return;
    const error = new Error(`${name} takes (${parameters?.join(', ')}), and got ${JSON.stringify(args)}`);
    device.fail(error);
    throw error;
  }

  const viewFunctions = {
    async injectJavaScript(this: { nativeTag: number }, script: string) {
      const view = device.screen.find(this.nativeTag);
      if (view) await device.pages.run(view, script);
    },
  };

  const modules = new Map<string, Untyped>();
  function moduleOf(name: string) {
    if (!modules.has(name) && known[device.system].has(name)) modules.set(name, make(name));
    return modules.get(name);
  }
  return {
    EventEmitter,
    NativeModule: EventEmitter,
    SharedObject: EventEmitter,
    SharedRef: EventEmitter,
    modules: new Proxy({}, { get: (_, name: string) => moduleOf(name) }),
    getViewConfig: () => ({
      validAttributes: Object.fromEntries(PROPERTIES.map((name) => [name, true])),
      directEventTypes: Object.fromEntries(
        EVENTS.map((name) => [name.replace('on', 'top'), { registrationName: name }]),
      ),
    }),
  };
}
