import type { Hearing, Listen } from './types';

let open: Hearing | undefined;

/** Acts as if a person had said this, for tests and demos. */
export function say(alternatives: readonly string[], kind?: 'partial') {
  open?.onStart();
  open?.onHeard(alternatives, kind !== 'partial');
}

/** Lets `say` reach whatever listens, also when the device's own recogniser has given up. */
export const withSay =
  (listen: Listen): Listen =>
  (hearing) => {
    open = hearing;
    const close = listen(hearing);
    return () => {
      if (open === hearing) open = undefined;
      close();
    };
  };
