import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { isLineFree, whenLineIsFree } from '@/services/turns';

/** Whether a stored picture may be loaded: once its page is open, and nobody waits for anything else. */
export function usePictureTurn() {
  const navigation = useContext(NavigationContext);
  const [hasTurn, setTurn] = useState(() => isLineFree() && (navigation?.isFocused() ?? true));
  useEffect(() => {
    if (hasTurn) return;
    let release = () => {};
    const wait = () => {
      release();
      release = whenLineIsFree(() => setTurn(navigation?.isFocused() ?? true));
    };
    wait();
    const end = navigation?.addListener('focus', wait);
    return () => {
      release();
      end?.();
    };
  }, [hasTurn, navigation]);
  return hasTurn;
}
