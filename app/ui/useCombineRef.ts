import { type Ref, type RefObject, useEffect, useRef } from 'react';

function give<Handle>(value: Handle | null, to?: Ref<Handle>) {
  if (typeof to === 'function') to(value);
  else if (to) to.current = value;
}

/** Fills several refs with one handle, for a component that needs the ref of its caller itself. */
export function useCombineRef<Handle>(...handles: readonly (Ref<Handle> | undefined)[]): RefObject<Handle | null> {
  const combined = useRef<Handle>(null);
  useEffect(() => handles.forEach((handle) => give(combined.current, handle)));
  return combined;
}
