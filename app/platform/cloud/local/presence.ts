import { compareStructural } from 'mobx';
import type { Fields, Presence } from '../types';
import { lineCheck } from '../checkLine';
import type { Line } from './line';

export const createPresence = (line: Line): Presence => ({
  update: (path, values) => line.ask('updatePresence', path, values),
  read: (path) => line.ask('readPresence', path),
  checkConnection: lineCheck((path) => line.ask('readPresence', path), line.openAnew),
  watch(path, onChange) {
    let told: Fields | null | undefined;
    return line.watch('watchPresence', [path], (values) => {
      if (!compareStructural(told, values)) onChange((told = values));
    });
  },
  watchConnection(onChange) {
    let told: boolean | undefined;
    return line.state.follow((state) => {
      const connected = state === 'open';
      const isKnown = told !== undefined || state !== 'opening';
      if (isKnown && connected !== told) onChange((told = connected));
    });
  },
  onDisconnectUpdate: (path, values) => line.ask('onDisconnectUpdate', path, values),
  onDisconnectRemove: (path) => line.ask('onDisconnectRemove', path),
});
