import type { Hearing, Listen } from './types';

let open: Hearing | undefined;

/** Speaks into the open microphone, for tests and demos. */
export function say(alternatives: readonly string[], kind?: 'partial') {
  open?.onStart();
  open?.onHeard(alternatives, kind !== 'partial');
}

/** `say` reaches this one too, also when its own recogniser has given up. Speech begins once, whoever tells of it. */
export const openToSay =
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
