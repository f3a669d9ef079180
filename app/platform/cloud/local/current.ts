import type { Release } from '../types';

/**
 * A value that others follow: each hears what it is now, then every change. Nothing is told as long as it is undefined.
 */
export class Current<Value> {
  private followers = new Set<(value: Value) => void>();

  constructor(public value?: Value) {}

  set(value: Value) {
    if (value === this.value) return;
    this.value = value;
    this.followers.forEach((hear) => hear(value));
  }

  follow(onChange: (value: Value) => void): Release {
    const hear = (value: Value) => onChange(value);
    let released = false;
    void Promise.resolve().then(() => {
      if (released) return;
      this.followers.add(hear);
      if (this.value !== undefined) hear(this.value);
    });
    return () => {
      released = true;
      this.followers.delete(hear);
    };
  }
}
