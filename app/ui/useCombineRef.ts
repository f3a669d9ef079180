import { type Ref, type RefObject, useEffect, useRef } from 'react';

function give<Handle>(value: Handle | null, to?: Ref<Handle>) {
  if (typeof to === 'function') to(value);
  else if (to) to.current = value;
}

/** One handle for a component's own code and for the screens that gave it theirs. */
export function useCombineRef<Handle>(...handles: readonly (Ref<Handle> | undefined)[]): RefObject<Handle | null> {
  const combined = useRef<Handle>(null);
  useEffect(() => handles.forEach((handle) => give(combined.current, handle)));
  return combined;
}
