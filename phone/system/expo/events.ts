type Listener = (...data: unknown[]) => void;

/** Expo's modules, and objects such as a sound player, which tell the app of events. */
export class EventEmitter {
  private readonly listeners = new Map<string, Set<Listener>>();

  addListener(event: string, listener: Listener) {
    const all = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, all.add(listener));
    return { remove: () => all.delete(listener) };
  }

  emit(event: string, ...data: unknown[]) {
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener.apply(this, data);
  }

  release() {}
}
