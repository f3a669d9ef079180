import { type Database, goOffline, goOnline, onValue, ref } from 'firebase/database';

const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;
const GROWTH = 1.3;

/**
 * The connection for presence, as the library looks after it on phones: after each try that fails it waits longer.
 * Whoever asks it to go online while it waits only puts the next try off.
 */
export class Connection {
  private pause = 0;
  private isWanted = true;
  private isWaiting = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly database: Database,
    private readonly address: string,
  ) {
    let wasOpen = false;
    onValue(ref(database, '.info/connected'), (node) => {
      const isOpen = node.val() === true;
      if (wasOpen && !isOpen) this.begin();
      wasOpen = isOpen;
    });
    this.begin();
  }

  goOnline() {
    const isNew = !this.isWanted;
    this.isWanted = true;
    if (isNew) this.begin();
    else if (this.isWaiting) this.plan();
  }

  goOffline() {
    this.isWanted = false;
    clearTimeout(this.timer);
    goOffline(this.database);
  }

  /** The first try comes at once. */
  private begin() {
    goOffline(this.database);
    this.pause = 0;
    if (this.isWanted) void this.tryNow();
  }

  private plan() {
    clearTimeout(this.timer);
    this.isWaiting = true;
    this.pause = this.pause ? Math.min(this.pause * GROWTH, LONGEST_PAUSE) : FIRST_PAUSE;
    this.timer = setTimeout(() => void this.tryNow(), this.pause * (0.3 + 0.7 * Math.random()));
    this.timer.unref();
  }

  private async tryNow() {
    this.isWaiting = false;
    const isThere = await fetch(`http://${this.address}`).then(
      () => true,
      () => false,
    );
    if (!this.isWanted) return;
    if (isThere) goOnline(this.database);
    else this.plan();
  }
}
