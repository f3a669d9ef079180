import type { Hearing, Listen } from './types';

let open: Hearing | undefined;

/** Acts as if a person had said this, for tests and demos. */
export function say(alternatives: readonly string[], kind?: 'partial') {
  open?.onStart();
  open?.onHeard(alternatives, kind !== 'partial');
}

/**
 * Lets `say` reach whatever listens, also when the device's own recogniser has given up. `onStart` is still only called
 * once.
 */
export const withSay =
  (listen: Listen): Listen =>
  (hearing) => {
    let hasBegun = false;
    const own: Hearing = {
      ...hearing,
      onStart() {
        if (!hasBegun) hearing.onStart();
        hasBegun = true;
      },
    };
    open = own;
    const close = listen(own);
    return () => {
      if (open === own) open = undefined;
      close();
    };
  };
