import type { Hearing, Listen } from './types';

let open: { readonly hearing: Hearing; readonly close: () => void } | undefined;

/**
 * Acts as if a person had said this, for tests and demos. The device's own recogniser stops, since it may still fail,
 * and then a wrong answer would not count.
 */
export function say(alternatives: readonly string[], kind?: 'partial') {
  open?.close();
  open?.hearing.onStart();
  open?.hearing.onHeard(alternatives, kind !== 'partial');
}

/** Lets `say` reach whatever listens, also when the device's own recogniser has given up. */
export const withSay =
  (listen: Listen): Listen =>
  (hearing) => {
    const own = { hearing, close: listen(hearing) };
    open = own;
    return () => {
      if (open === own) open = undefined;
      own.close();
    };
  };
