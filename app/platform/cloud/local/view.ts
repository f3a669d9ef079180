import { compareShallow } from 'mobx';
import type { Answer, Found } from '../types';
import type { Line } from './line';

/** What somebody watches. */
export class View {
  private answer?: readonly Found[];
  /** Whether the server has answered since the line was opened. */
  private fresh = false;
  private told?: Answer;

  constructor(
    private readonly line: Line,
    /** What there is to be seen of the server's answer, or without one of what is known here. */
    private readonly see: (answer?: readonly Found[]) => readonly Found[],
    private readonly tell: (answer: Answer) => void,
  ) {}

  hear(answer: readonly Found[]) {
    this.answer = answer;
    this.fresh = true;
    this.look();
  }

  /** Tells what there is to be seen, if that is news. */
  look() {
    const { told, line } = this;
    this.fresh &&= line.state.value === 'open';
    const now = { documents: this.see(this.answer), fromCache: !this.fresh };
    // That nothing is known here says little, as long as the server may still answer.
    if (!told && now.fromCache && !now.documents.length && line.state.value !== 'lost') return;
    // A lost line changes nothing. That the server confirms what was shown without it does.
    if (told && compareShallow(told.documents, now.documents) && (!told.fromCache || now.fromCache)) return;
    this.told = now;
    void Promise.resolve().then(() => this.tell(now));
  }
}
