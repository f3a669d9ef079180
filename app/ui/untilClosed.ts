/** For effects: passes on the result of a promise, unless the effect was cleaned up before. Return what it returns. */
export function untilClosed<Value>(awaited: Promise<Value>, show: (value: Value) => void) {
  let isShown = true;
  void awaited.then((value) => isShown && show(value));
  return () => {
    isShown = false;
  };
}
