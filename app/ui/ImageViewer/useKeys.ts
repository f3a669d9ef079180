import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';

/** What keys do on a page that has nothing to type into, wherever on it the focus stands. */
export function useKeys(actions: Readonly<Record<string, () => void>>) {
  const isFocused = useIsFocused();
  const press = useEffectEvent(({ key }: KeyboardEvent) => actions[key]?.());
  useEffect(() => {
    if (!isFocused || Platform.OS !== 'web') return;
    const listener = (event: KeyboardEvent) => press(event);
    document.addEventListener('keydown', listener);
    return () => document.removeEventListener('keydown', listener);
  }, [isFocused]);
}
