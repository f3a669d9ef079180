import { compareShallow } from 'mobx';
import type { Answer, Found } from '../types';
import type { Line } from './line';

/** One watched document or query. */
export class Watcher {
  private answer?: readonly Found[];
  /** Whether the server has answered since the connection was opened. */
  private fresh = false;
  private told?: Answer;

  constructor(
    private readonly line: Line,
    /** Gives what there is to show: from the server's answer, or without one from what is known here. */
    private readonly see: (answer?: readonly Found[]) => readonly Found[],
    private readonly tell: (answer: Answer) => void,
  ) {}

  hear(answer: readonly Found[]) {
    this.answer = answer;
    this.fresh = true;
    this.look();
  }

  /** Tells what there is to show, if it changed. */
  look() {
    const { told, line } = this;
    this.fresh &&= line.state.value === 'open';
    const now = { documents: this.see(this.answer), fromCache: !this.fresh };
    // As long as the server may still answer, it is too early to tell that nothing is there.
    if (!told && now.fromCache && !now.documents.length && line.state.value !== 'lost') return;
    // A lost connection alone is no change. The server's word on what came from the cache is one.
    if (told && compareShallow(told.documents, now.documents) && (!told.fromCache || now.fromCache)) return;
    this.told = now;
    void Promise.resolve().then(() => this.tell(now));
  }
}
