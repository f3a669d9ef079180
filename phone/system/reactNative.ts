/*
 * Gives the app the native modules that it looks up by name, most of them as small functions over
 * the state of `device`. Actions with an effect outside the app, such as opening an address, are
 * only noted in `device.done`; alerts become windows with buttons that call the app back. Answers
 * that a phone gives with delay, such as those of the storage, go through `engine.later`. Some
 * modules carry another name on each system, and the network and the animations bring their own.
 */
import type { Device } from './Device';
import type { Acts, Untyped } from './engine';
import { networkModules } from './network';

/** Modules that have to be there, but do nothing that can be seen. */
const THERE = [
  'AccessibilityInfo',
  'AccessibilityManager',
  'FileReaderModule',
  'I18nManager',
  'ImageLoader',
  'KeyboardObserver',
  'Vibration',
  'RNCWebViewModule',
  'RNSModule',
  'NativeReactNativeFeatureFlagsCxx',
];

/**
 * All four share one `open`, which answers with the date in `device.choices`.
 */
const DATE_WINDOWS = ['RNCDatePicker', 'RNCMaterialDatePicker', 'RNCTimePicker', 'RNCMaterialTimePicker'];

/** React Native's own modules, and those of packages that don't use Expo's way. */
export function reactNativeModules(device: Device): Record<string, Acts> {
  const { system, window, insets, fontScale, engine, storage } = device;
  const size = { ...window, scale: 2, fontScale };
  // The choice is read at each opening, so it can change between two. Without a date, the window
  // counts as dismissed.
  const pickDate = async () =>
    device.choices.date
      ? { action: 'dateSetAction', timestamp: device.choices.date, utcOffset: 420 }
      : { action: 'dismissedAction' };
  return {
    ...networkModules(device),
    NativeAnimatedModule: device.animations.module,
    NativeAnimatedTurboModule: device.animations.module,
    NativeDOMCxx: device.screen.elements,
    NativeMicrotasksCxx: { queueMicrotask: (act: () => void) => void Promise.resolve().then(() => engine.run(act)) },
    NativeIdleCallbacksCxx: {
      // Idle work simply runs in a later turn, and is told each time that 40 milliseconds are
      // left.
      requestIdleCallback: (act: Untyped) => engine.later(() => act({ didTimeout: false, timeRemaining: () => 40 })),
      cancelIdleCallback: engine.stop,
    },
    ExceptionsManager: {
      // Joins the message and the names of the calling functions into one text, one per line, and
      // reports it as a failure of the device.
      reportException: ({ message, stack }: Untyped) =>
        device.fail([message, ...stack.map(({ methodName }: Untyped) => `  at ${methodName}`)].join('\n')),
    },
    PlatformConstants: { getConstants: () => ({ Version: 34, osVersion: '18.0', interfaceIdiom: 'phone' }) },
    DeviceInfo: { getConstants: () => ({ Dimensions: { window: size, screen: size } }) },
    SourceCode: {
      getConstants: () => ({
        scriptURL: system === 'ios' ? `file://${device.app}/res/main.jsbundle` : 'assets://index',
      }),
    },
    RNCSafeAreaContext: {
      getConstants: () => ({ initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...window } } }),
    },
    ...Object.fromEntries(THERE.map((name) => [name, {}])),
    [system === 'android' ? 'IntentAndroid' : 'LinkingManager']: {
      // Null tells the app that no link has started it.
      getInitialURL: async () => null,
      canOpenURL: async () => true,
      openURL: async (address: string) => void device.done.push(`opens ${address}`),
    },
    AppState: { getConstants: () => ({ initialAppState: 'active' }) },
    StatusBarManager: { setStyle: (style: string) => void (device.statusBar = style) },
    DeviceEventManager: { invokeDefaultBackPressHandler: () => void device.done.push('leaves the app') },
    DialogManagerAndroid: {
      // The three numbers have to match the keys in `showAlert`, as the app compares the one it
      // gets back with these.
      getConstants: () => ({ buttonClicked: 'clicked', buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 }),
      showAlert(alert: Untyped, _fail: unknown, answer: Untyped) {
        const texts = { '-1': alert.buttonPositive, '-2': alert.buttonNegative, '-3': alert.buttonNeutral };
        // A button without a text isn't shown. Negative keys keep the order in which they are
        // written, so the positive button comes first.
        const given = Object.entries(texts).filter(([, text]) => text);
        const buttons = given.map(([key, text]) => ({ text, press: () => answer('clicked', Number(key)) }));
        device.alert({ title: alert.title, message: alert.message, buttons });
      },
    },
    AlertManager: {
      alertWithArgs({ title, message, buttons: texts }: Untyped, answer: Untyped) {
        // Without any, an iPhone adds one.
        const given = (texts.length ? texts : [{ 0: 'OK' }]).flatMap((one: Record<string, string>) =>
          Object.entries(one),
        );
        // Each button comes as an object from number to text: { 1: 'Delete' } makes a button
        // 'Delete' that answers with 1. The empty string is the place for typed text.
        const buttons = given.map(([key, text]: [string, string]) => ({ text, press: () => answer(Number(key), '') }));
        device.alert({ title, message, buttons });
      },
    },
    RNCAsyncStorage: {
      // The values are read when the answer is due, not when the call is made, so a `multiSet` in
      // between is seen. A missing key gives null, while a stored empty text stays as it is.
      multiGet: (keys: string[], answer: Untyped) =>
        engine.later(() =>
          answer(
            null,
            keys.map((key) => [key, storage.get(key) ?? null]),
          ),
        ),
      multiSet(pairs: [string, string][], answer: Untyped) {
        // Stored at once; only the answer waits for a later turn.
        for (const [key, text] of pairs) storage.set(key, text);
        engine.later(() => answer(null));
      },
      multiRemove(keys: string[], answer: Untyped) {
        for (const key of keys) storage.delete(key);
        engine.later(() => answer(null));
      },
      getAllKeys: (answer: Untyped) => engine.later(() => answer(null, [...storage.keys()])),
    },
    ...Object.fromEntries(DATE_WINDOWS.map((name) => [name, { open: pickDate }])),
  };
}
