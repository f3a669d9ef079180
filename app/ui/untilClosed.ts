/** For an effect: shows what was waited for, unless that is no longer wanted. */
export function untilClosed<Value>(awaited: Promise<Value>, show: (value: Value) => void) {
  let isShown = true;
  void awaited.then((value) => isShown && show(value));
  return () => {
    isShown = false;
  };
}
