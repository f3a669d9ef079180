import { EventEmitter } from 'node:events';
import type { NativeApp } from './apps';
import { createNativeHalf, type System } from './half';

// In place of React Native, for the JavaScript half of the phones' Firebase library. Jest names the system.

declare const system: System;

const events = new EventEmitter().setMaxListeners(0);
export const apps = new Map<string, NativeApp>();
export const NativeModules = createNativeHalf(system, apps, {
  tell: (event, body) => void events.emit(`rnfb_${event}`, body),
  onEnd() {},
});

export class NativeEventEmitter {
  addListener(event: string, hear: (body: object) => void) {
    events.on(event, hear);
    return { remove: () => void events.off(event, hear) };
  }
}

export const Platform = { OS: system };
