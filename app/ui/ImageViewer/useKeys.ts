import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';

/** Reacts to keys anywhere on a page. Only for pages without a text field. */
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
